#include "model/document/links/widget_list.h"

#include <ranges>

#include "model/base/errors.h"
#include "model/document/links/quillan_widget.h"

namespace orv {

size_t TWidgetList::Checked(int index) const {
  if (index < 0 || index >= Count()) throw EzelOutOfRange();
  return static_cast<size_t>(index);
}

int TWidgetList::Add(TZWDeShapeBase& shape) {
  IzelLinkedWidget* const widget = AsWidget(&shape);
  if (!widget || !FMembers.insert(&shape).second) return -1;
  FItems.push_back(widget);
  FLastByID[shape.ID()] = &shape;
  return Count() - 1;
}

void TWidgetList::SetItem(int index, TZWDeShapeBase& shape) {
  TZWDeShapeBase& replaced = GetItem(index);
  if (Add(shape) < 0) return;
  std::swap(FItems[Checked(index)], FItems.back());
  Delete(replaced);
}

void TWidgetList::Delete(TZWDeShapeBase& shape) {
  if (FMembers.erase(&shape) == 0) return;
  FItems.erase(std::next(std::find(FItems.rbegin(), FItems.rend(), AsWidget(&shape))).base());
  FLastByID.erase(shape.ID());
}

void TWidgetList::Clear() {
  FItems.clear();
  FMembers.clear();
  FLastByID.clear();
}

template <typename Test>
TZWDeShapeBase* TWidgetList::FindLast(Test test) const {
  for (const IzelLinkedWidget* const item : FItems | std::views::reverse) {
    if (test(item->WidgetShape())) return &item->WidgetShape();
  }
  return nullptr;
}

TZWDeShapeBase* TWidgetList::FindWidgetByID(uint32_t id) const {
  const auto known = FLastByID.find(id);
  if (known != FLastByID.end() && FMembers.contains(known->second) && known->second->ID() == id)
    return known->second;
  return FindLast([id](const TZWDeShapeBase& shape) { return shape.ID() == id; });
}

TZWDeShapeBase* TWidgetList::FindWidgetByName(const QString& name) const {
  return FindLast([&](const TZWDeShapeBase& shape) { return shape.Name() == name; });
}

TZWDeShapeBase* TWidgetList::FindWidgetByQuillanName(const QString& name) const {
  return FindLast([&](const TZWDeShapeBase& shape) {
    const auto* const exported = dynamic_cast<const IzelQuillanWidget*>(&shape);
    return exported && exported->GetQuillanName() == name;
  });
}

template <typename Step>
void TWidgetList::ForEach(Step step) {
  // Uses indexes instead of iterators, because `step` may add or delete widgets.
  for (size_t i = 0; i < FItems.size(); ++i) step(*FItems[i]);
}

void TWidgetList::PrepareForPrinting() {
  ForEach(std::mem_fn(&IzelLinkedWidget::PrepareForPrinting));
}

void TWidgetList::ComputeNextValue(int increment, int targetQty, int remainingQty) {
  ForEach(
      [&](IzelLinkedWidget& item) { item.ComputeNextValue(increment, targetQty, remainingQty); });
}

void TWidgetList::AfterPrinting() {
  ForEach(std::mem_fn(&IzelLinkedWidget::AfterPrinting));
}

void TWidgetList::Update() {
  ForEach(std::mem_fn(&IzelLinkedWidget::Update));
}

}  // namespace orv
