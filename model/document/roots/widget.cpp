#include "model/document/roots/widget.h"

#include "model/document/roots/common_properties.h"

namespace orv {

TzelCustomLayoutWidget::TzelCustomLayoutWidget() {
  StoreShapeStyle(ShapeStyle() + TZWDeShapeStyle::zwssNoPreview);
}

void TzelCustomLayoutWidget::GetZelOfficeHint(QPoint point, TzelHintInfo& hint) {
  TzelVariableObject::GetZelOfficeHint(point, hint);
  hint.Notes += Summary().toHtmlEscaped();
}

const TPropertyTable& TzelCustomLayoutWidget::Published() const {
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&TzelObject::Summary, &TzelObject::SetSummary>("Summary", "string"),
      kUserData1Property, kUserData2Property};
  static constexpr TPropertyTable kTable{"TzelCustomLayoutWidget", kProperties};
  return kTable;
}

void TzelLinkedWidget::SetText(const QString& value) {
  if (value == TZWDeShapeBase::GetText()) return;
  TzelCustomLayoutWidget::SetText(value);
  // The change is forced, because the clients of a hidden widget must be notified, too.
  Changed(true);
}

void TzelLinkedWidget::DoEndUpdate() {
  // The changes of a hidden shape are not delivered to its clients unless they are forced.
  if (!Visible() && NeedsUpdate()) Changed(true);
}

void TzelLinkedWidget::Assign(const TZWDeShapeBase& source) {
  if (const auto* const widget = dynamic_cast<const TzelLinkedWidget*>(&source)) {
    TzelLinkedWidget::SetText(widget->GetText());
    AssignClients(*widget);
  }
  TzelCustomLayoutWidget::Assign(source);
}

const TPropertyTable& TzelLinkedWidget::Published() const {
  using T = TzelVariableObject;
  static constexpr TPublishedProperty kProperties[] = {
      kLogProperty, Publish<&T::GetQuillanName, &T::SetQuillanName, T>("QuillanName", "string")};
  static const TPropertyTable kTable{"TzelLinkedWidget", kProperties,
                                     &TzelCustomLayoutWidget::Published()};
  return kTable;
}

}  // namespace orv
