#include "drawing/pictures/formats/svg_uses.h"

#include <QXmlStreamAttributes>

namespace orv {

void TSvgUses::Open(QStringView name, const QXmlStreamAttributes& attributes) {
  FOpen.emplace_back(FCount, attributes.value(QLatin1StringView("id")).toString());
  if (name == u"use") {
    const QStringView address = attributes.value(QLatin1StringView("xlink:href"));
    FUses.push_back({FCount, address.mid(1).toString()});  // without the "#"
  }
  ++FCount;
}

void TSvgUses::Close() {
  const auto& [first, name] = FOpen.back();
  if (!name.isEmpty()) FNamed.insert(name, {first, FCount});
  FOpen.pop_back();
}

int64_t TSvgUses::CountRepeated(int64_t most) {
  FMostRepeated = most;
  AddRepeated({0, FCount}, 0);
  return FRepeated;
}

void TSvgUses::AddRepeated(const TElement& parent, int depth) {
  constexpr int kDeepest = 1000;  // much deeper, the renderer would overflow the stack
  if (depth > kDeepest) FRepeated = FMostRepeated + 1;
  auto use = std::ranges::lower_bound(FUses, parent.First, {}, &TUse::At);
  for (; use != FUses.end() && use->At < parent.Last && FRepeated <= FMostRepeated; ++use) {
    if (use->IsOpen) continue;  // the renderer leaves out what would contain itself
    use->IsOpen = true;
    // If several elements have this name, all are counted, though only one is repeated.
    for (const TElement& target : FNamed.values(use->Target)) {
      if (target.First <= use->At && use->At < target.Last) continue;
      FRepeated += target.Last - target.First;
      AddRepeated(target, depth + 1);
    }
    use->IsOpen = false;
  }
}

}  // namespace orv
