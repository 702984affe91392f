#include "drawing/editor/guides/guides.h"

#include <algorithm>

#include "drawing/xml/xml_values.h"

namespace orv {

int TZWDeGuide::Index() const {
  return FOwner ? FOwner->IndexOf(this) : -1;
}

void TZWDeGuide::Set(TZWDeGuideType type, double position) {
  if (type == FGuideType && position == FPosition) return;
  FGuideType = type;
  FPosition = position;
  if (FOwner) FOwner->Changed(this);
}

void TZWDeGuide::LoadFromXML(pugi::xml_node node) {
  using enum TZWDeGuideType;
  Set(xml::ReadOrdinal(node, "GuideType", zwgtHorizontal, zwgtVertical),
      xml::ReadDouble(node, "GuidPosition", 0));
}

void TZWDeGuide::SaveToXML(pugi::xml_node node) const {
  xml::Write(node, "GuidPosition", FPosition);
  xml::Write(node, "GuideType", FGuideType);
}

TZWDeGuide* TZWDeGuides::Items(int index) const {
  return index >= 0 && index < Count() ? FItems[static_cast<size_t>(index)].get() : nullptr;
}

int TZWDeGuides::IndexOf(const TZWDeGuide* guide) const {
  const auto found = std::ranges::find(FItems, guide, &GuidePtr::get);
  return found == FItems.end() ? -1 : static_cast<int>(found - FItems.begin());
}

TZWDeGuide& TZWDeGuides::Insert(GuidePtr guide) {
  TZWDeGuide& added = *FItems.emplace_back(std::move(guide));
  added.FOwner = this;
  Changed(&added);
  return added;
}

TZWDeGuides::GuidePtr TZWDeGuides::Remove(const TZWDeGuide* guide) {
  const int index = IndexOf(guide);
  if (index < 0) return nullptr;
  GuidePtr removed = std::move(FItems[static_cast<size_t>(index)]);
  FItems.erase(FItems.begin() + index);
  removed->FOwner = nullptr;
  Changed(nullptr);
  return removed;
}

void TZWDeGuides::Clear() {
  if (FItems.empty()) return;
  FItems.clear();
  Changed(nullptr);
}

void TZWDeGuides::EndUpdate() {
  if (FBatch.End() && FChangePending) Changed(nullptr);
}

void TZWDeGuides::Changed(TZWDeGuide* guide) {
  FChangePending = FBatch.IsOpen();
  if (!FChangePending && OnChange) OnChange(guide);
}

void TZWDeGuides::Assign(const TZWDeGuides& source) {
  if (&source == this) return;
  const TGuidesUpdate update(*this);
  Clear();
  for (const GuidePtr& guide : source.FItems) Add(guide->GuideType(), guide->Position());
}

void TZWDeGuides::LoadFromXML(pugi::xml_node node) {
  const TGuidesUpdate update(*this);
  Clear();
  for (const pugi::xml_node stored : node.children("o")) Add().LoadFromXML(stored);
}

void TZWDeGuides::SaveToXML(pugi::xml_node node) const {
  for (const GuidePtr& guide : FItems) {
    pugi::xml_node stored = node.append_child("o");
    stored.append_attribute("Class") = "TZWDeGuide";
    guide->SaveToXML(stored);
  }
}

}  // namespace orv
