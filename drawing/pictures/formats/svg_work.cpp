#include "drawing/pictures/formats/svg_work.h"

#include <QXmlStreamAttributes>

namespace orv {

void TSvgWork::Open(QStringView name, const QXmlStreamAttributes& attributes) {
  const bool isInText = !FOpen.empty() && FOpen.back().IsText;
  FOpen.push_back({FCount, attributes.value(QLatin1StringView("id")).toString(),
                   isInText || name.startsWith(u"text"), name == u"style"});
  if (name == u"use" || name.endsWith(u"Gradient")) {
    const QStringView address = attributes.value(QLatin1StringView("xlink:href"));
    FUses.push_back({FCount, address.mid(1).toString()});  // without the "#"
  }
  if (name == u"path" || name == u"text" || name == u"tspan") ++FPathsAndTexts;
  ++FCount;
}

void TSvgWork::AddText(QStringView text) {
  if (FOpen.empty()) return;
  if (FOpen.back().IsText) FCount += text.size();
  if (FOpen.back().IsStyle)
    FSelectorParts += std::ranges::count_if(
        text, [](QChar letter) { return QStringView(u" ,>+{").contains(letter); });
}

void TSvgWork::Close() {
  const TOpenElement& element = FOpen.back();
  if (!element.Id.isEmpty()) FElementsById.insert(element.Id, {element.First, FCount});
  FOpen.pop_back();
}

int64_t TSvgWork::CountHidden(int64_t most) {
  constexpr int64_t kSelectorPartsPerElement = 1000;
  FMostHidden = most;
  FHidden = FCount * FSelectorParts / kSelectorPartsPerElement;
  AddRepeated({0, FCount}, 0);
  return FHidden;
}

void TSvgWork::AddRepeated(const TElement& parent, int depth) {
  constexpr int kDeepest = 1000;  // much deeper, the renderer would overflow the stack
  if (depth > kDeepest) FHidden = FMostHidden + 1;
  auto use = std::ranges::lower_bound(FUses, parent.First, {}, &TUse::At);
  for (; use != FUses.end() && use->At < parent.Last && FHidden <= FMostHidden; ++use) {
    if (use->IsOpen) continue;  // the renderer leaves out what would contain itself
    use->IsOpen = true;
    // If several elements have this id, all are counted, though only one is repeated.
    auto [target, end] = std::as_const(FElementsById).equal_range(use->Target);
    for (; target != end && FHidden <= FMostHidden; ++target) {
      if (target->First <= use->At && use->At < target->Last) continue;
      FHidden += target->Last - target->First;
      AddRepeated(*target, depth + 1);
    }
    use->IsOpen = false;
  }
}

}  // namespace orv
