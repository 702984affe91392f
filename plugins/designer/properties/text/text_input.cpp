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

void TTextInput::SetEditMask(const QString& mask) {
  const QString text = Shown().Value().toString();
  static_cast<TzelMaskEdit*>(FLine.Widget)->SetEditMask(mask);
  FLine.Widget->setHidden(mask.isEmpty());
  FMemo.Widget->setHidden(!mask.isEmpty());
  setFocusProxy(Shown().Widget);
  Show(mask.isEmpty() ? text : text.section(u'\r', 0, 0));
}

void TTextInput::Show(const QString& text) {
  Shown().Show(text);
  static_cast<QPlainTextEdit*>(FMemo.Widget)->moveCursor(QTextCursor::End);
}

bool TTextInput::HasSeveralLines() const {
  return Shown().Value().toString().trimmed().contains(u'\n');
}

}  // namespace orv
