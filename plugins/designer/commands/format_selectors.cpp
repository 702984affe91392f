#include "plugins/designer/commands/format_selectors.h"

#include <QAbstractItemView>
#include <QKeyEvent>
#include <QLabel>
#include <QStylePainter>

#include "common/font_manager.h"
#include "model/objects/text/text.h"
#include "packages/framework/controls/color_selector.h"
#include "packages/framework/controls/font_combo_box.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/controls/spin_edit.h"
#include "packages/framework/controls/style_selectors.h"
#include "packages/framework/forms/showing_errors.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/fields/font_advice.h"
#include "plugins/designer/frame/formatting.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;
using S = TDesignerState;

template <typename F>
void Apply(TfrmDesMain& window, F change) {
  if (TframeDesigner* const frame = window.ActiveFrame())
    RunShowingErrors(&window, [&] { change(frame->Editor()); });
}

template <typename Widget>
Widget* Named(Widget* widget, const char* name, const char* hint) {
  widget->setObjectName(name);
  widget->setFocusPolicy(Qt::NoFocus);
  SetHint(*widget, hint, "");
  return widget;
}

// Creates the icon in front of a field.
QLabel* Symbol(const char* iconName, const char* hint) {
  auto* const label = new TIconLabel(iconName, 16);
  label->setContentsMargins(3, 0, 1, 0);
  SetHint(*label, hint, "");
  return label;
}

class TRibbonNumber : public TzelSpinEdit {
 public:
  using TzelSpinEdit::TzelSpinEdit;

 protected:
  void keyPressEvent(QKeyEvent* event) override {
    // Esc also leaves the field, which would apply the typed number, so the previous one is
    // restored first.
    if (event->key() == Qt::Key_Escape) SetFloatValue(FloatValue());
    TzelSpinEdit::keyPressEvent(event);
  }
};

// Creates a number field. A typed number is applied when the user presses Enter or leaves the
// field. Enter moves the focus back to the label.
template <typename F>
TzelSpinEdit* NumberField(TfrmDesMain& window, const char* name, const char* hint,
                          const TNumberRange& range, F set) {
  auto* const field = Named(new TRibbonNumber(range), name, hint);
  field->setFocusPolicy(Qt::ClickFocus);
  field->setKeyboardTracking(false);
  QObject::connect(field, &TzelSpinEdit::Edited, &window, [&window, field, set] {
    Apply(window, [&](TZWDeEditor& editor) { set(editor, field->FloatValue()); });
  });
  QObject::connect(field, &TzelSpinEdit::editingFinished, &window, [&window, field] {
    if (field->hasFocus() && window.ActiveFrame()) window.ActiveFrame()->setFocus();
  });
  return field;
}

// Shows the value, unless the user is currently typing in the field.
void ShowNumber(TzelSpinEdit& field, double value) {
  if (!field.hasFocus() || field.FloatValue() != value) field.SetFloatValue(value);
}

// Creates the font selector. The fonts that are installed in printers are at the top of the list.
TzelFontComboBox* FontField(TfrmDesMain& window) {
  auto* const fonts = Named(new TzelFontComboBox, "zelFontSelector1", "");
  const QString chinese = u"AR Heiti Medium GB-Mono"_s;
  QStringList presets{u"Monospace 821"_s, u"Swiss 721"_s, chinese, u"Garuda"_s};
  if (zelFontManager->CheckForFont(chinese) != chinese) presets.removeOne(chinese);
  // The field is narrow, so that its group fits on a small screen. Its list is wider, for long
  // names.
  fonts->view()->setMinimumWidth(2 * fonts->sizeHint().width());
  fonts->setMinimumContentsLength(10);
  fonts->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Fixed);
  fonts->insertSeparator(0);
  fonts->insertItems(0, presets);
  fonts->SetFontName(u"Swiss 721"_s);
  KeepTranslated(*fonts, "toolTip", [fonts] { fonts->setToolTip(FontAdvice()); });
  QObject::connect(fonts, &QComboBox::textActivated, &window, [&window](const QString& name) {
    Apply(window, [&](TZWDeEditor& editor) { SetFont(editor, name); });
  });
  return fonts;
}

TzelColorSelector* ColorField(TfrmDesMain& window, const char* name, const char* hint,
                              void (*set)(TZWDeEditor&, TColor)) {
  auto* const field = Named(new TzelColorSelector, name, hint);
  field->setToolButtonStyle(Qt::ToolButtonIconOnly);
  QObject::connect(field, &TzelColorSelector::ColorSelected, &window, [&window, set](TColor color) {
    Apply(window, [&](TZWDeEditor& editor) { set(editor, color); });
  });
  return field;
}

// A combo box that only shows the selected sample. The names are visible in its drop-down list.
template <typename Selector>
class TSampleOnly : public Selector {
 public:
  QSize sizeHint() const override {
    const int height = Selector::sizeHint().height();
    return {this->iconSize().width() + height + 8, height};
  }
  QSize minimumSizeHint() const override { return sizeHint(); }
  void showPopup() override {
    this->view()->setMinimumWidth(Selector::sizeHint().width());
    Selector::showPopup();
  }

 protected:
  void paintEvent(QPaintEvent*) override {
    QStyleOptionComboBox option;
    this->initStyleOption(&option);
    option.currentText.clear();
    QStylePainter painter(this);
    painter.drawComplexControl(QStyle::CC_ComboBox, option);
    painter.drawControl(QStyle::CE_ComboBoxLabel, option);
  }
};

template <typename Selector, typename F>
Selector* StyleField(TfrmDesMain& window, const char* name, const char* hint, F set) {
  auto* const field = Named(new TSampleOnly<Selector>, name, hint);
  QObject::connect(field, &QComboBox::activated, &window, [&window, field, set] {
    Apply(window, [&](TZWDeEditor& editor) { set(editor, field->Style()); });
  });
  return field;
}

void ShowColor(TzelColorSelector& color, TzelStyleSelector& style, TColor value) {
  if (color.IsDroppedDown() || color.SelectedColor() == value) return;
  color.SetSelectedColor(value);
  style.SetSampleColor(value);
}

}  // namespace

void FillFontToolBar(TzelToolBar& toolBar, const TDesignerActions& actions) {
  TfrmDesMain& window = actions.Window();
  TzelFontComboBox* const name = FontField(window);
  TzelSpinEdit* const size =
      NumberField(window, "zelMenuSpinEdit1", N_("Font height"), {0.1, 300, 2, 0.1}, SetFontSize);
  TzelSpinEdit* const squeeze =
      NumberField(window, "zelMenuSpinEdit3", N_("Font width"), {10, 1000},
                  [](TZWDeEditor& editor, double value) { SetFontSqueeze(editor, qRound(value)); });
  size->ShowAsLength(false);
  size->SetFloatValue(3);
  squeeze->setSuffix(u" %"_s);
  squeeze->SetFloatValue(100);
  QLabel* const height = Symbol("label-font-height", N_("Font height"));
  QLabel* const width = Symbol("label-font-width", N_("Font width"));
  toolBar.AddRows(
      {{name},
       {actions["actBold"], actions["actItalic"], actions["actUnderlined"],
        actions["actAlignTextLeft"], actions["actAlignTextCenter"], actions["actAlignTextRight"]}});
  toolBar.AddRows({{height, size}, {width, squeeze}});
  toolBar.SetOptionAction(*actions["actFontOptions"]);
  size->setFixedWidth(size->sizeHint().width());
  squeeze->setFixedWidth(size->sizeHint().width());
  QObject::connect(&actions, &TDesignerActions::Refreshed, &toolBar,
                   [=, inInches = false](const S& s) mutable {
                     for (QWidget* const field :
                          std::initializer_list<QWidget*>{name, size, squeeze, height, width})
                       field->setEnabled(s.SelectionContainsText());
                     if (s.Frame && std::exchange(inInches, s.Frame->IsInInches()) != inInches)
                       size->ShowAsLength(inInches);
                     if (!s.FirstText) return;
                     name->SetFontName(s.FirstText->TextFont().Name());
                     ShowNumber(*size, s.FirstText->FontHeight());
                     ShowNumber(*squeeze, s.FirstText->Squeeze());
                   });
}

void FillPenToolBar(TzelToolBar& toolBar, const TDesignerActions& actions) {
  TfrmDesMain& window = actions.Window();
  auto* const penColor =
      ColorField(window, "zelOfficeColorSelector2", N_("Outline color"), SetPenColor);
  auto* const brushColor =
      ColorField(window, "zelOfficeColorSelector1", N_("Fill color"), SetBrushColor);
  auto* const penStyle = StyleField<TzelPenStyleSelector>(window, "zelOfficePenStyleSelector1",
                                                          N_("Outline style"), SetPenStyle);
  auto* const brushStyle = StyleField<TzelBrushStyleSelector>(
      window, "zelOfficeBrushStyleSelector1", N_("Fill style"), SetBrushStyle);
  TzelSpinEdit* const penSize =
      NumberField(window, "zelMenuSpinEdit2", N_("Outline size"), {0, 100, 2, 0.1}, SetPenSize);
  penSize->ShowAsLength(false);
  QLabel* const outline = Symbol("label-rectangle", N_("Outline color"));
  QLabel* const fill = Symbol("label-rectangle-filled", N_("Fill color"));
  toolBar.AddRows({{outline, penColor, penStyle}, {fill, brushColor, brushStyle}});
  toolBar.AddRows({{penSize}});
  toolBar.SetOptionAction(*actions["actPenOptions"]);
  toolBar.SetFoldedIcon(Icon("label-rectangle-filled"));
  QObject::connect(&actions, &TDesignerActions::Refreshed, &toolBar, [=](const S& s) {
    for (QWidget* const field :
         std::initializer_list<QWidget*>{outline, penColor, fill, brushColor})
      field->setEnabled(s.AnySelected());
    for (QWidget* const field : std::initializer_list<QWidget*>{penStyle, brushStyle, penSize})
      field->setEnabled(s.FirstPrintable != nullptr);
    if (!s.First) return;
    ShowColor(*penColor, *penStyle, s.First->Pen().Color());
    ShowColor(*brushColor, *brushStyle, s.First->Brush().GetColor());
    if (!s.FirstPrintable) return;
    ShowNumber(*penSize, s.FirstPrintable->Pen().Width());
    penStyle->SetStyle(s.FirstPrintable->Pen().Style());
    brushStyle->SetStyle(s.FirstPrintable->Brush().Style());
  });
}

}  // namespace orv
