#include "plugins/designer/tool_windows/inspector_window.h"

#include <QColorDialog>

#include "model/document/settings/layout_properties.h"
#include "packages/framework/forms/showing_errors.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

constexpr double kMillimetresPerInch = 25.4;
// Converted values have more decimals than the window shows.
constexpr const char* kExactFormat = "0.########";

QString FormatFor(double unit) {
  return unit == 1 ? QStringLiteral("0.##") : QStringLiteral("0.####");
}

}  // namespace

TInspectorWindow::TInspectorWindow(const char* name, const char* caption, QWidget* parent)
    : TfrmDesignerTool(name, caption, parent), FInspector(new TzelInspector) {
  setWidget(FInspector);
  FInspector->SetCategoryBrush(clInactiveCaption);
  // When the designer is closed, the label has already been saved. So a value that is still being
  // edited is discarded.
  FInspector->CommitEditOnDestroy = false;
  FInspector->OnTranslate = [this](const QString& text) { return Translate(text); };
  FInspector->OnCreateEditor = [this](TzelVTCustomEditorLink* link, auto& property) {
    CreateEditor(link, property);
  };
  ShowLengthsInUnit();
  KeepTranslated(*FInspector, "rows", [this] { FInspector->update(); });
}

double TInspectorWindow::UnitOf(const TPublishedProperty& property) const {
  const bool inInches =
      Layout() && Layout()->MeasuringUnit() == TzelMeasuringUnit::zelmuINCH && IsLength(property);
  return inInches ? kMillimetresPerInch : 1;
}

void TInspectorWindow::ShowLengthsInUnit() {
  FInspector->FloatFormat = kExactFormat;
  FInspector->OnGetFloatValue = [this](const TPublishedProperty& property, QString& value) {
    const double unit = UnitOf(property);
    value = FormatFloat(FormatFor(unit), ParseTypedNumber(value).value_or(0) / unit);
  };
  FInspector->OnSetFloatValue = [this](const TPublishedProperty& property, QString& value) {
    if (const auto typed = ParseTypedNumber(value))
      value = FormatFloat(kExactFormat, *typed * UnitOf(property));
  };
  FInspector->OnSetEditorProperties = [this](QWidget& editor, const TPublishedProperty& property) {
    if (auto* const number = dynamic_cast<Tzel_MFNumEdit*>(&editor))
      SetUpNumberEdit(*number, property);
  };
}

void TInspectorWindow::SetUpNumberEdit(Tzel_MFNumEdit& edit,
                                       const TPublishedProperty& property) const {
  if (property.Kind != TTypeKind::tkFloat) return;
  const double unit = UnitOf(property);
  edit.SetFloatFormat(FormatFor(unit));
  if (unit != 1) edit.Increment = 0.1;
}

void TInspectorWindow::AddDialogClass(const QString& className) {
  FInspector->RegisterClassForButtonEditor(className);
  FDialogClasses += className;
}

// Translates a text of the inspector. For a nested object, the text is its class name in
// parentheses, which is meaningless to users.
QString TInspectorWindow::Translate(const QString& text) const {
  if (!text.startsWith(u'(')) return Tr(text.toUtf8().constData());
  return FDialogClasses.contains(text.mid(1).chopped(1)) ? Tr("Click to modify") : QString();
}

// Opens a dialog for some properties when the user clicks on the value, but not when the focus only
// passes its row.
void TInspectorWindow::CreateEditor(TzelVTCustomEditorLink* link,
                                    const TPublishedProperty& property) {
  const auto open = [this, &property] { OpenDialogLater(property); };
  if (auto* const button = dynamic_cast<TzelVTButtonEditorLink*>(link)) {
    button->Edit().OnButtonClick = open;
  } else if (auto* const picture = dynamic_cast<TzelVTPictureEditorLink*>(link)) {
    picture->Edit().ImmediateEditor = false;
    picture->Edit().OnButtonClick = open;
  } else if (!IsOfType(property, "TColor")) {
    return;
  }
  if (!FInspector->IsPassing()) open();
}

void TInspectorWindow::OpenDialogLater(const TPublishedProperty& property) {
  const auto open = [this, &property, node = QPersistentModelIndex(FInspector->currentIndex())] {
    // In the meantime, the inspector shows another object.
    if (!node.isValid()) return;
    FInspector->CancelEditNode();
    RunShowingErrors(this, [&] {
      IsOfType(property, "TColor") ? ChooseColor(node, property) : OpenDialog(property);
    });
  };
  QMetaObject::invokeMethod(this, open, Qt::QueuedConnection);
}

void TInspectorWindow::ChooseColor(const QPersistentModelIndex& node,
                                   const TPublishedProperty& property) {
  if (!FInspector->ObjectOf(node)) return;
  const QColor old = ToQColor(TColor{property.Get(*FInspector->ObjectOf(node)).toInt()});
  const QColor chosen = QColorDialog::getColor(old, this, Tr(property.Name));
  // If the user confirms the old colour, nothing is stored, because it may refer to a system
  // colour.
  TPublisher* const holder = FInspector->ObjectOf(node);
  if (chosen.isValid() && chosen != old && holder)
    FInspector->Write([&] { property.Set(*holder, static_cast<int>(FromQColor(chosen))); });
  FInspector->Refresh();
}

}  // namespace orv
