#include "plugins/designer/properties/formula/param_box.h"

#include <QComboBox>
#include <QHBoxLayout>
#include <QLabel>
#include <QLineEdit>
#include <QSpinBox>

#include "drawing/styles/shape_font.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/fields/shape_font_edit.h"
#include "plugins/designer/properties/formula/formula_draft.h"
#include "plugins/designer/properties/links/link_edit.h"
#include "plugins/designer/properties/links/var_list_dialog.h"

namespace orv {
namespace {

QString CaptionOf(const TzelOperandItem& operand) {
  const TFormulaStep& step = operand.GetFormulaItem();
  const QString name = step.GetParameterName(step.Operation()->GetOperandIndex(operand.Index()));
  return name.isEmpty() ? QString::asprintf(gettext("Parameter %d"), operand.Index() + 1)
                        : Tr(qUtf8Printable(name));
}

QLineEdit* MakeLine() {
  return new TShapeFontEdit<QLineEdit>([] { return QStringView(kDefaultFontName).toString(); });
}

}  // namespace

TzelParamBox::TzelParamBox(TzelOperandItem& operand, TSourceLinker& linker)
    : FOperandItem(operand) {
  QLabel* const caption = NewPlainLabel();
  caption->setText(CaptionOf(operand));
  QWidget* const editor = MakeEditor(linker);
  editor->setAccessibleName(caption->text());
  auto* const row = new QHBoxLayout(this);
  row->setContentsMargins(4, 3, 4, 3);
  caption->setMinimumWidth(fontMetrics().averageCharWidth() * 16);
  row->addWidget(caption);
  row->addWidget(editor, 1);
  setFocusPolicy(Qt::StrongFocus);  // without it, the box would not be in the tab order
  setFocusProxy(editor);
  DoStateChange();
}

void TzelParamBox::Retire() {
  for (QObject* const child : findChildren<QObject*>()) child->disconnect(this);
  hide();
}

QWidget* TzelParamBox::MakeEditor(TSourceLinker& linker) {
  const TFormulaStep& step = FOperandItem.GetFormulaItem();
  if (IsPreviousArgument(step, FOperandItem.Index())) return MakePreviousResult();
  switch (step.GetParameterKind(FOperandItem.Index())) {
    case TzelParameterKind::opkLookup:
      return MakeLookup();
    case TzelParameterKind::opkSpinEdit:
      return MakeSpinEdit();
    case TzelParameterKind::opkEdit:
      return MakePlainEdit();
    default:
      return MakeStandardEdit(linker);
  }
}

QWidget* TzelParamBox::MakePreviousResult() {
  auto* const edit = new QLineEdit;
  edit->setEnabled(false);
  SetHint(*edit, "", N_("Position where the result from previous calculation will be used"));
  FShow = [this, edit] { edit->setText(FOperandItem.AsString()); };
  return edit;
}

QWidget* TzelParamBox::MakeStandardEdit(TSourceLinker& linker) {
  auto* const edit = new TLinkEdit(MakeLine(), N_("Empty"), N_("Click to link to data"));
  TzelDatalink& link = *FOperandItem.GetDataLink();
  FShow = [this, edit, &link] {
    if (!edit->Edit().isModified()) edit->SetDisplayDatalinkValue(link, FOperandItem.AsString());
  };
  connect(&edit->Edit(), &QLineEdit::textEdited, this, &TzelParamBox::Commit);
  edit->OnLink = [this, edit, &link, &linker] {
    if (ShowVarListDlg(this, linker, link) != TModalResult::mrOk) return;
    edit->Edit().setModified(false);
    OnEdit();
  };
  edit->OnRemoveLink = [this, edit, &link] {
    link.ClearLink();
    Commit(edit->Edit().text());
  };
  return edit;
}

QWidget* TzelParamBox::MakePlainEdit() {
  QLineEdit* const edit = MakeLine();
  SetText(*edit, N_("Empty"), "placeholderText");
  FShow = [this, edit] {
    if (!edit->isModified()) edit->setText(FOperandItem.AsString());
  };
  connect(edit, &QLineEdit::textEdited, this, &TzelParamBox::Commit);
  return edit;
}

QWidget* TzelParamBox::MakeSpinEdit() {
  auto* const spin = new QSpinBox;
  FShow = [this, spin] {
    if (spin->hasFocus()) return;
    const QSignalBlocker quiet(spin);
    const int value = FOperandItem.AsInteger();
    spin->setRange(std::min(value, 1), 9999);
    spin->setValue(value);
  };
  connect(spin, &QSpinBox::valueChanged, this, &TzelParamBox::Commit);
  return spin;
}

QWidget* TzelParamBox::MakeLookup() {
  auto* const list = new QComboBox;
  for (const QString& value :
       FOperandItem.GetFormulaItem().GetParameterValues(FOperandItem.Index()))
    list->addItem(Tr(qUtf8Printable(value)));
  FShow = [this, list] { list->setCurrentIndex(FOperandItem.AsInteger()); };
  connect(list, &QComboBox::activated, this, &TzelParamBox::Commit);
  return list;
}

void TzelParamBox::Commit(const QVariant& value) {
  FOperandItem.SetConstValue(value);
  OnEdit();
}

}  // namespace orv
