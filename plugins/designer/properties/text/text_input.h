// The field for the content of a text: a memo, or a single line while the text has a mask.
#pragma once

#include <QWidget>

#include "model/document/masks/mask.h"
#include "packages/framework/binder/field_control.h"
#include "plugins/designer/fields/shape_font_edit.h"

namespace orv {

class TTextInput : public QWidget {
 public:
  static TControlMaker Control(TFontNameSource fontName);

  // Shows the line edit for a masked text, or else the memo, and copies the content to it. The line
  // edit gets only the first line.
  void SetMask(const TzelMask& mask);
  bool HasSeveralLines() const;

 private:
  TTextInput(const TFontNameSource& fontName, const std::function<void()>& edited);
  void Show(const QString& text);
  const TFieldControl& Shown() const { return FLine.Widget->isHidden() ? FMemo : FLine; }

  TFieldControl FLine;
  TFieldControl FMemo;
};

}  // namespace orv
