#include "model/devices/lasers/dpl_parameters.h"

#include "base/number_text.h"
#include "model/devices/basics/published_settings.h"

namespace orv {
namespace {

constexpr char kJump[] = "Jump";

}  // namespace

const TPropertyTable& TzelDPLPowerWindow::Published() const {
  using T = TzelDPLPowerWindow;
  static constexpr TPublishedProperty kProperties[] = {
      PublishSetting<&T::Min, &T::SetMin>("Min"),
      PublishSetting<&T::Max, &T::SetMax>("Max"),
  };
  static constexpr TPropertyTable kTable{"TzelDPLPowerWindow", kProperties};
  return kTable;
}

const TPropertyTable& TzelDPLCornerDelay::Published() const {
  using T = TzelDPLCornerDelay;
  static constexpr TPublishedProperty kProperties[] = {
      PublishSetting<&T::BreakAngle, &T::SetBreakAngle>("BreakAngle"),
      PublishSetting<&T::BreakDelay, &T::SetBreakDelay>("BreakDelay"),
  };
  static constexpr TPropertyTable kTable{"TzelDPLCornerDelay", kProperties};
  return kTable;
}

void TzelDPLJumpDelays::LoadFromXML(pugi::xml_node node) {
  pugi::xml_node jump = node.child(kJump);
  for (size_t i = 0; jump && i < kCount; ++i, jump = jump.next_sibling(kJump))
    FList[i] = base::ParseInteger<int>(jump.text().get()).value_or(0);
}

void TzelDPLJumpDelays::SaveToXML(pugi::xml_node node) const {
  pugi::xml_node jump = node.child(kJump);
  for (const int delay : FList) {
    (jump ? jump : node.append_child(kJump)).text() = delay;
    jump = jump.next_sibling(kJump);
  }
}

const TPropertyTable& TzelDPLJumpDelays::Published() const {
  using T = TzelDPLJumpDelays;
  static constexpr const char* kNames[kCount] = {
      "JumpDelay01", "JumpDelay02", "JumpDelay03", "JumpDelay04", "JumpDelay05", "JumpDelay06",
      "JumpDelay07", "JumpDelay08", "JumpDelay09", "JumpDelay10", "JumpDelay11", "JumpDelay12",
      "JumpDelay13", "JumpDelay14", "JumpDelay15", "JumpDelay16"};
  static constexpr auto kProperties = []<size_t... Index>(std::index_sequence<Index...>) {
    return std::array{PublishSetting<&T::Delay<Index>, &T::SetDelay<Index>>(kNames[Index])...};
  }
  (std::make_index_sequence<kCount>());
  static constexpr TPropertyTable kTable{"TzelDPLJumpDelays", kProperties};
  return kTable;
}

}  // namespace orv
