#include "plugins/designer/commands/record_edit.h"

#include "common/text/translate.h"
#include "packages/framework/forms/showing_errors.h"
#include "packages/framework/translation/texts.h"

namespace orv {

using namespace Qt::StringLiterals;

TRecordEdit::TRecordEdit(const TDesignerActions& actions) : FWindow(actions.Window()) {
  setObjectName("zelMenuEdit1");
  setAlignment(Qt::AlignCenter);
  setFocusPolicy(Qt::ClickFocus);
  setFixedWidth(fontMetrics().horizontalAdvance(u"9999/9999"_s) + 8);
  SetHint(*this, N_("Record number"), N_("Type a number and press Enter to go to that record."));
  connect(&actions, &TDesignerActions::Refreshed, this, &TRecordEdit::UpdateRecNo);
  // The number is no change of the label, and counts only with Enter (typed_text.h).
  connect(this, &QLineEdit::textEdited, this, [this] { setModified(false); });
  connect(this, &QLineEdit::returnPressed, this, &TRecordEdit::GoToRecord);
}

void TRecordEdit::UpdateRecNo(const TDesignerState& state) {
  const TRecordNavigator* const records = state.Frame ? &state.Frame->Records() : nullptr;
  setEnabled(records && (records->CanGoBack() || records->CanGoOn()));
  if (hasFocus()) return;
  setText(records ? u"%1/%2"_s.arg(records->DSRecNo()).arg(records->DSRecCount()) : u"0"_s);
}

void TRecordEdit::focusInEvent(QFocusEvent* event) {
  QLineEdit::focusInEvent(event);
  if (!FWindow.ActiveFrame()) return;
  setText(QString::number(FWindow.ActiveFrame()->Records().DSRecNo()));
  // The text is selected later, because the click that set the focus would remove the selection.
  QMetaObject::invokeMethod(this, &QLineEdit::selectAll, Qt::QueuedConnection);
}

void TRecordEdit::GoToRecord() {
  TframeDesigner* const frame = FWindow.ActiveFrame();
  if (!frame) return;
  bool isNumber = false;
  const int number = text().toInt(&isNumber);
  if (isNumber) RunShowingErrors(&FWindow, [&] { frame->Records().DSGotoRecord(number); });
  setText(QString::number(frame->Records().DSRecNo()));
  selectAll();
  FWindow.RequestStateChange();
}

}  // namespace orv
