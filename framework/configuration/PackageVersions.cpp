/*
 * Feeds package versions to the console: Init creates an object of each registered family, which
 * passes its fixed list through Add to ConsoleListener.
 */
#include "framework/configuration/PackageVersions.h"

#include "framework/ConsoleListener.h"

namespace nibbets {

void IOnPackageVersionAdd::Add(const std::vector<PackageVersion>& versions) { ConsoleListener::AddVersions(versions); }

void PackageVersions::Init() {
  for (auto* type : Types::implementing<IOnPackageVersionAdd>()) {
    const auto family = type->create();
    // A reference cast throws std::bad_cast where a pointer cast would give null, so it belongs
    // inside the guarded call.
    guarded([&] { dynamic_cast<IOnPackageVersionAdd&>(*family).OnPackageVersionAdd(); }, [&] { return type->name; });
  }
}

void ZelkaroBasePackageVersions::OnPackageVersionAdd() { Add({{"Zelkaro Base", "2.0.74", DateTime(2024, 1, 2)}}); }
void ZelkaroIntroV4PackageVersions::OnPackageVersionAdd() { Add({{"Zelkaro Intro Animation V4", "2.0.6", DateTime(2023, 12, 5)}}); }

void FirebaseCorePackageVersions::OnPackageVersionAdd() {
  Add({{"Zelkaro Firebase", "2.0.2", DateTime(2023, 10, 13)},
       {"Firebase SDK", "11.5.0"},
       {"com.google.firebase:firebase-analytics", "21.3.0"},
       {"com.google.firebase:firebase-common", "20.3.3"},
       {"com.google.android.gms:play-services-base", "18.2.0"}});
}

}  // namespace nibbets
