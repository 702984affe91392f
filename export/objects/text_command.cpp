#include "export/objects/text_command.h"

#include "export/fields/justification.h"
#include "export/fields/references.h"
#include "export/pictures/inks.h"
#include "model/objects/text/text.h"

namespace orv {

using enum TAlignment;

namespace {

// Returns the field for aligning the text. For a negative text, the printer makes the box as wide
// as the field, and draws the frame around it.
TJustifyField FieldOf(const TzelText& text) {
  if (!text.Negative()) return JustifyFieldOf(text, text.GetLeft(), text.GetRight());
  const float margin = text.Alignment() == taCenter ? 0 : text.TextFrame().Left;
  return {text.GetLeft() + margin, text.GetWidth(), text.Alignment()};
}

QString NegativeEffects(const TQLHelper& helper, const TzelText& text) {
  const TzelTextFrame& frame = text.TextFrame();
  QString effects = ",n";
  if (frame.Up != 0) effects += ",fu" + helper.printFloat(text.GetBaseLine() - text.GetTop());
  if (frame.Down != 0) effects += ",fd" + helper.printFloat(frame.Down);
  if (text.Alignment() == taCenter) return effects;
  if (frame.Left != 0) effects += ",fl" + helper.printFloat(frame.Left);
  if (frame.Right != 0) effects += ",fr" + helper.printFloat(frame.Right);
  return effects;
}

QString Effects(const TQLHelper& helper, const TzelText& text) {
  const TFontStyles style = text.Font().Style();
  QString effects;
  if (style.Contains(TFontStyle::fsBold)) effects += ",b";
  if (style.Contains(TFontStyle::fsItalic)) effects += ",s";
  if (text.Negative()) effects += NegativeEffects(helper, text);
  if (style.Contains(TFontStyle::fsUnderline)) effects += ",u";
  if (text.Kerning()) effects += ",k";
  if (text.Squeeze() != 100) effects += ",q" + QString::number(text.Squeeze());
  if (text.Tracking() != 0) effects += ",m" + helper.printFloat(text.Tracking());
  return effects;
}

}  // namespace

QString TextCommand(const TQLHelper& helper, const TzelText& text, const TLineCommand& line) {
  const TJustifyField field = FieldOf(text);
  const TPointF start(field.Left, text.GetBaseLineIU(line.Line) / CoordsPixelsPerMMConvertValue);
  const bool colored = TQLHelper::IsColored(LetterColor(text), line.ColorLayer);
  const QString command = FieldCommand('T', line.Field) +
                          TurnedPosition(helper, text, start, colored) + u',' + line.FontNumber +
                          u',' + helper.printFloat(text.FontHeight());
  if (line.Hidden) return command + u';' + kInvisible;
  return command + Effects(helper, text) + u';' + InvisibleMark(helper, text, InkColor(text)) +
         JustifyFunction(helper, field);
}

}  // namespace orv
