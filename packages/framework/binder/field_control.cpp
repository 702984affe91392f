#include "packages/framework/binder/field_control.h"

#include <QButtonGroup>
#include <QCheckBox>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QRadioButton>
#include <QVBoxLayout>

#include "packages/framework/binder/own_edits.h"
#include "packages/framework/controls/choice_list.h"
#include "packages/framework/controls/color_selector.h"
#include "packages/framework/controls/font_combo_box.h"
#include "packages/framework/controls/style_selectors.h"
#include "packages/framework/translation/texts.h"

namespace orv::controls {
namespace {

using namespace Qt::StringLiterals;
using TEdited = const std::function<void()>&;

TFieldControl SpinControl(TzelSpinEdit* spin, TEdited edited) {
  QObject::connect(spin, &TzelSpinEdit::Edited, spin, edited);
  return {spin, [spin] { return spin->FloatValue(); },
          [spin](const QVariant& value) { spin->SetFloatValue(value.toDouble()); }};
}

TFieldControl TextControl(QWidget* widget, QLineEdit* edit) {
  return {widget, [edit] { return edit->text(); },
          [edit](const QVariant& value) {
            edit->setText(value.toString());
            edit->setCursorPosition(0);
          }};
}

template <typename Selector>
TFieldControl StyleControl(TEdited edited) {
  auto* const box = new Selector;
  QObject::connect(box, &QComboBox::activated, box, edited);
  using TStyle = decltype(box->Style());
  return {box, [box] { return static_cast<qlonglong>(box->Style()); },
          [box](const QVariant& value) { box->SetStyle(static_cast<TStyle>(value.toInt())); }};
}

}  // namespace

TFieldControl LineControl(QLineEdit* edit, TEdited edited) {
  QObject::connect(edit, &QLineEdit::textEdited, edit, edited);
  return TextControl(edit, edit);
}

TFieldControl MemoControl(QPlainTextEdit* memo, TEdited edited) {
  memo->setTabChangesFocus(true);
  QObject::connect(memo, &QPlainTextEdit::textChanged, memo, edited);
  // toPlainText() would replace no-break spaces by ordinary ones.
  return {memo,
          [memo] {
            return memo->document()->toRawText().replace(QChar::ParagraphSeparator, u"\r\n"_s);
          },
          [memo](const QVariant& value) { memo->setPlainText(value.toString()); }};
}

TControlMaker Number(TNumberRange range, const char* unit) {
  return [=](TEdited edited) {
    auto* const spin = new TzelSpinEdit(range);
    if (*unit) KeepTranslated(*spin, "suffix", [spin, unit] { spin->setSuffix(u' ' + Tr(unit)); });
    return SpinControl(spin, edited);
  };
}

TControlMaker Length(TNumberRange range) {
  return [=](TEdited edited) {
    auto* const spin = new TzelSpinEdit(range);
    TFieldControl control = SpinControl(spin, edited);
    control.ShowUnit = [spin](bool inInches) { spin->ShowAsLength(inInches); };
    return control;
  };
}

TControlMaker Check() {
  return [](TEdited edited) {
    auto* const box = new QCheckBox;
    QObject::connect(box, &QCheckBox::clicked, box, edited);
    return TFieldControl{.Widget = box,
                         .Value = [box] { return box->isChecked(); },
                         .Show = [box](const QVariant& value) { box->setChecked(value.toBool()); },
                         .ShowsCaption = true};
  };
}

TControlMaker Text(int maxLength) {
  return [=](TEdited edited) {
    auto* const edit = new QLineEdit;
    TFieldControl control = LineControl(edit, edited);
    control.Show = [edit, maxLength, show = control.Show](const QVariant& value) {
      const auto length = static_cast<int>(value.toString().size());
      edit->setMaxLength(maxLength > 0 ? std::max(maxLength, length) : INT_MAX);
      show(value);
    };
    return control;
  };
}

TControlMaker Password() {
  return [](TEdited edited) {
    auto* const edit = new QLineEdit;
    edit->setEchoMode(QLineEdit::Password);
    return LineControl(edit, edited);
  };
}

TControlMaker Memo() {
  return [](TEdited edited) { return MemoControl(new QPlainTextEdit, edited); };
}

TControlMaker BrowsedText(TzelButtonEdit::TBrowse browse) {
  return [browse = std::move(browse)](TEdited edited) {
    auto* const edit = new TzelButtonEdit(browse);
    QObject::connect(edit, &TzelButtonEdit::Edited, edit, edited);
    return TextControl(edit, &edit->Edit());
  };
}

TControlMaker Choice(std::vector<const char*> names) {
  return [names = std::move(names)](TEdited edited) {
    auto* const box = new QComboBox;
    SetChoices(*box, names);
    QObject::connect(box, &QComboBox::activated, box, edited);
    return TFieldControl{box, [box] { return qlonglong{box->currentIndex()}; },
                         [box](const QVariant& value) { box->setCurrentIndex(value.toInt()); }};
  };
}

TControlMaker RadioButtons(std::vector<const char*> names) {
  return [names = std::move(names)](TEdited edited) {
    auto* const panel = new QWidget;
    auto* const column = new QVBoxLayout(panel);
    column->setContentsMargins({});
    auto* const group = new QButtonGroup(panel);
    for (const char* const name : names) {
      auto* const button = new QRadioButton;
      SetText(*button, name);
      group->addButton(button, column->count());
      column->addWidget(button);
    }
    QObject::connect(group, &QButtonGroup::idClicked, panel, edited);
    return TFieldControl{panel, [group] { return qlonglong{group->checkedId()}; },
                         [group](const QVariant& value) {
                           if (auto* const button = group->button(value.toInt()))
                             button->setChecked(true);
                         }};
  };
}

TControlMaker CheckList(std::vector<const char*> names) {
  return [names = std::move(names)](TEdited edited) {
    auto* const list = new TzelCheckListEdit(names);
    QObject::connect(list, &TzelCheckListEdit::Edited, list, edited);
    return TFieldControl{list, [list] { return static_cast<qlonglong>(list->Checked()); },
                         [list](const QVariant& value) { list->SetChecked(value.toLongLong()); }};
  };
}

TControlMaker Color(QStringList* customColors) {
  return [=](TEdited edited) {
    auto* const selector = new TzelColorSelector;
    selector->SetCustomColors(customColors);
    QObject::connect(selector, &TzelColorSelector::ColorSelected, selector, edited);
    return TFieldControl{
        selector, [selector] { return static_cast<qlonglong>(selector->SelectedColor()); },
        [selector](const QVariant& value) { selector->SetSelectedColor(TColor(value.toInt())); }};
  };
}

TControlMaker PenStyle() {
  return StyleControl<TzelPenStyleSelector>;
}

TControlMaker BrushStyle() {
  return StyleControl<TzelBrushStyleSelector>;
}

TControlMaker FontName() {
  return [](TEdited edited) {
    auto* const box = new TzelFontComboBox;
    QObject::connect(box, &QComboBox::activated, box, edited);
    return TFieldControl{box, [box] { return box->FontName(); },
                         [box](const QVariant& value) { box->SetFontName(value.toString()); }};
  };
}

}  // namespace orv::controls
