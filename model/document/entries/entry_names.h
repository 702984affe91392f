// The XML entries of a label's file.
#pragma once

namespace orv {

enum class TzelSaveLoadStep {
  zelslsObjects,
  zelslsLayoutProps,
  zelslsDevices,
  zelslsUserSettings,
  zelslsDBConnections,
  zelslsHistory,
  zelslsCompoundPrompts
};

constexpr const char* RootNameOf(TzelSaveLoadStep step) {
  constexpr const char* kNames[] = {"zelLayout",         "zelLayoutProperties", "zelDevices",
                                    "zelUserSettings",   "zelDBConnections",    "zelHistory",
                                    "zelCompoundPrompts"};
  return kNames[static_cast<int>(step)];
}

}  // namespace orv
