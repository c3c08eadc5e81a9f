#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

// Threads that make what the game will soon need, such as the pixels of pictures that have not been seen yet. They work
// as long as this lives. Without them everything is made at the moment it is needed, which suits tests: they see and
// hear little.
class Preparations {
 public:
  class Work {
   public:
    virtual ~Work() = default;
    virtual void finish() = 0;  // from any thread, any number of times
  };

  Preparations();
  ~Preparations();
  Preparations(const Preparations&) = delete;

  // In the order in which it is given. Nothing is made for those who have gone.
  static void add(const std::shared_ptr<Work>& work);

 private:
  static void run();
  std::vector<std::thread> threads_;
};

// Something that takes long to make: made once, by whoever asks for it first or by Preparations.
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
