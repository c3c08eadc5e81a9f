#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

// Threads that make what the game will soon need, such as the pixels of pictures that have not been seen yet. They work
// as long as this object lives. Without it everything is made at the moment it is needed, which suits tests: they see
// and hear little.
class Preparations {
 public:
  class Work {
   public:
    virtual ~Work() = default;
    virtual void finish() = 0;  // may be called from any thread, any number of times
  };

  Preparations();
  ~Preparations();
  Preparations(const Preparations&) = delete;

  // Work is done in the order in which it is added. Work that nobody holds any more is skipped.
  static void add(const std::shared_ptr<Work>& work);

 private:
  static void run();
  std::vector<std::thread> threads_;
};

// A value that takes long to make. It is made once: by the first call of `get`, or earlier by the threads of
// Preparations.
template <class T>
class Prepared {
 public:
  explicit Prepared(T value) : work_(std::make_shared<Making>(nullptr)) { work_->value = std::move(value); }
  explicit Prepared(std::function<T()> make) : work_(std::make_shared<Making>(std::move(make))) {}

  void soon() const { Preparations::add(work_); }
  T& get() const {
    work_->finish();
    return work_->value;
  }

 private:
  struct Making : Preparations::Work {
    explicit Making(std::function<T()> make) : make(std::move(make)) {}
    void finish() override {
      std::call_once(once, [this] {
        if (make) value = make();
        make = nullptr;
      });
    }
    std::once_flag once;
    std::function<T()> make;
    T value;
  };
  std::shared_ptr<Making> work_;
};

}  // namespace engine
