#include "plugins/designer/properties/text/text_input.h"

#include <QPlainTextEdit>
#include <QVBoxLayout>

#include "packages/framework/binder/own_edits.h"
#include "packages/framework/controls/mask_edit.h"

namespace orv {

TControlMaker TTextInput::Control(TFontNameSource fontName) {
  return [fontName = std::move(fontName)](const std::function<void()>& edited) {
    auto* const input = new TTextInput(fontName, edited);
    return TFieldControl{input, [input] { return input->Shown().Value(); },
                         [input](const QVariant& text) { input->Show(text.toString()); }};
  };
}

TTextInput::TTextInput(const TFontNameSource& fontName, const std::function<void()>& edited)
    : FLine(controls::LineControl(new TShapeFontEdit<TzelMaskEdit>(fontName), edited)),
      FMemo(controls::MemoControl(new TShapeFontEdit<QPlainTextEdit>(fontName), edited)) {
  constexpr int kLines = 4;
  FMemo.Widget->setFixedHeight(kLines * fontMetrics().lineSpacing() + 12);
  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  column->addWidget(FLine.Widget);
  column->addWidget(FMemo.Widget);
  FLine.Widget->hide();
  setFocusProxy(FMemo.Widget);
}

void TTextInput::SetMask(const TzelMask& mask) {
  const QString text = Shown().Value().toString();
  // Masks with decimals are not used for typing. An edit mask is filled from the left, so with
  // "000.00", typing 7.23 would result in 723.
  const bool takesDecimals = mask.DigitsAfterComma() > 0;
  static_cast<TzelMaskEdit*>(FLine.Widget)
      ->SetEditMask(takesDecimals ? QString() : mask.CompleteMask());
  FLine.Widget->setVisible(mask.IsMasked());
  FMemo.Widget->setHidden(mask.IsMasked());
  setFocusProxy(Shown().Widget);
  Show(mask.IsMasked() ? text.section(u'\r', 0, 0) : text);
}

void TTextInput::Show(const QString& text) {
  Shown().Show(text);
  static_cast<QPlainTextEdit*>(FMemo.Widget)->moveCursor(QTextCursor::End);
}

bool TTextInput::HasSeveralLines() const {
  return Shown().Value().toString().trimmed().contains(u'\n');
}

}  // namespace orv
