#include "drawing/controls/inspector/inspector_delegate.h"

#include <QPainter>

#include "drawing/colors/theme_colors.h"
#include "drawing/controls/inspector/inspector_model.h"
#include "drawing/painting/painter_state.h"

namespace orv {
namespace {

constexpr int kFloatLimit = 65535;

const TPropertyData& RowOf(const QModelIndex& index) {
  return TInspectorModel::RowOf(index);
}

std::optional<TColor> SwatchAt(const QModelIndex& index) {
  return index.column() == TInspectorModel::kValueColumn ? RowOf(index).Swatch() : std::nullopt;
}

}  // namespace

void TInspectorDelegate::initStyleOption(QStyleOptionViewItem* option,
                                         const QModelIndex& index) const {
  QStyledItemDelegate::initStyleOption(option, index);
  if (SwatchAt(index)) option->text.clear();
  if (RowOf(index).PropInfo()) return;
  option->font.setBold(true);
  option->font = CategoryFont.value_or(option->font);
  option->backgroundBrush = ToQColor(ThemedColor(CategoryColor));
  option->palette.setColor(QPalette::Text, ToQColor(ThemedInk(clWindowText, CategoryColor)));
}

void TInspectorDelegate::paint(QPainter* painter, const QStyleOptionViewItem& option,
                               const QModelIndex& index) const {
  QStyledItemDelegate::paint(painter, option, index);
  const TPainterState state(*painter);
  if (const std::optional<TColor> color = SwatchAt(index)) {
    painter->setPen(option.palette.color(QPalette::Text));
    painter->setBrush(ToQColor(*color));
    painter->drawRect(option.rect.adjusted(5, 2, -3, -3));
  }
  if (index.column() == TInspectorModel::kNameColumn && RowOf(index).PropInfo()) {
    painter->setPen(option.palette.color(QPalette::Mid));
    painter->drawLine(option.rect.topRight(), option.rect.bottomRight());
  }
}

// Returns the size of a row, with room for the frame and the buttons of an editor.
QSize TInspectorDelegate::sizeHint(const QStyleOptionViewItem& option,
                                   const QModelIndex& index) const {
  return {QStyledItemDelegate::sizeHint(option, index).width(), option.fontMetrics.height() + 8};
}

TzelVTCustomEditorLink* TInspectorDelegate::NewLink(const TPublishedProperty& property,
                                                    QWidget* parent) const {
  switch (property.Kind) {
    case TTypeKind::tkInteger:
    case TTypeKind::tkFloat:
      return IsOfType(property, "TColor") ? nullptr : new TzelVTNumEditorLink(parent);
    case TTypeKind::tkString:
      return new TzelVTStringEditorLink(parent);
    case TTypeKind::tkEnumeration:
    case TTypeKind::tkSet:
      return new TzelVTComboEditorLink(parent);
    case TTypeKind::tkClass:
      break;
  }
  if (IsOfType(property, "TZWDePicture")) return new TzelVTPictureEditorLink(parent);
  if (!ButtonEditorClasses.contains(QLatin1String(property.TypeName), Qt::CaseInsensitive))
    return nullptr;
  auto* const link = new TzelVTButtonEditorLink(parent);
  // The editor is read-only, because typing here would change nothing.
  link->Edit().setReadOnly(true);
  return link;
}

QWidget* TInspectorDelegate::createEditor(QWidget* parent, const QStyleOptionViewItem&,
                                          const QModelIndex& index) const {
  const TPublishedProperty& property = *RowOf(index).PropInfo();
  TzelVTCustomEditorLink* const link = NewLink(property, parent);
  if (link) {
    link->OnPrepareEdit = [this](TzelVTCustomEditorLink& sender, const QModelIndex& node) {
      PrepareEditor(sender, RowOf(node));
    };
  }
  if (FEvents.OnCreateEditor) FEvents.OnCreateEditor(link, property);
  return link ? &link->Edit() : nullptr;
}

void TInspectorDelegate::PrepareEditor(TzelVTCustomEditorLink& link,
                                       const TPropertyData& row) const {
  const TPublishedProperty& property = *row.PropInfo();
  if (auto* const combo = dynamic_cast<TzelVTComboEditorLink*>(&link)) {
    combo->SetItems(row.Choices());
    combo->SetItemIndex(row.Choice());
  } else if (auto* const number = dynamic_cast<Tzel_MFNumEdit*>(&link.Edit())) {
    if (property.Kind == TTypeKind::tkFloat) {
      number->SetLimits(-kFloatLimit, kFloatLimit);
      number->SetFloatFormat(FEvents.FloatFormat);
    } else {
      number->SetLimits(property.Min, property.Max);
      number->SetNoDecimal(true);
    }
  }
  if (FEvents.OnSetEditorProperties) FEvents.OnSetEditorProperties(link.Edit(), property);
}

void TInspectorDelegate::setEditorData(QWidget* editor, const QModelIndex& index) const {
  TzelVTCustomEditorLink::Of(*editor)->PrepareEdit(index);
}

void TInspectorDelegate::setModelData(QWidget* editor, QAbstractItemModel* model,
                                      const QModelIndex& index) const {
  TzelVTCustomEditorLink::Of(*editor)->EndEdit(*model, index);
}

void TInspectorDelegate::updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem& option,
                                              const QModelIndex&) const {
  TzelVTCustomEditorLink::Of(*editor)->SetBounds(option.rect, option.displayAlignment);
}

bool TInspectorDelegate::eventFilter(QObject* editor, QEvent* event) {
  if (event->type() == QEvent::FocusOut) {
    const TzelVTCustomEditorLink* const link = TzelVTCustomEditorLink::Of(*editor);
    if (link && link->DroppedDown()) return false;
  } else if (event->type() == QEvent::KeyPress) {
    // Qt would let Enter go on to the dialog around the inspector, and close that too.
    const int key = static_cast<QKeyEvent*>(event)->key();
    if (key == Qt::Key_Return || key == Qt::Key_Enter) {
      emit commitData(static_cast<QWidget*>(editor));
      emit closeEditor(static_cast<QWidget*>(editor));
      return true;
    }
  }
  return QStyledItemDelegate::eventFilter(editor, event);
}

}  // namespace orv
