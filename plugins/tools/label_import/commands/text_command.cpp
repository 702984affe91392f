// The command "T", which places the start of a text line's base line at a position.
#include "drawing/containers/layer.h"
#include "drawing/geometry/convert.h"
#include "model/objects/text/text.h"
#include "plugins/tools/label_import/commands/commands.h"
#include "plugins/tools/label_import/commands/placement.h"

namespace orv {
namespace {

using enum TFontStyle;

struct TTextOptions {
  TFontStyles FontStyles;
  bool Negative = false;
  int Squeeze = 100;
  float Tracking = 0;
  TzelTextFrame TextFrame;
};

// Returns the height of a text in millimetres.
double HeightOf(const QString& field, const TCommandLine& line) {
  constexpr double kMillimetresPerPoint = 0.352778;
  const qsizetype points = field.indexOf(u"PT", 0, Qt::CaseInsensitive);
  return points < 0 ? line.Length(field)
                    : NumberOf(field.sliced(points + 2)) * kMillimetresPerPoint;
}

// Reads the options. "k" for kerning is ignored, because kerning is always on.
TTextOptions ReadOptions(TCommandLine& line) {
  TTextOptions options;
  TzelTextFrame& frame = options.TextFrame;
  const std::pair<QStringView, float&> lengths[] = {{u"m", options.Tracking},
                                                    {u"fu", frame.Up},
                                                    {u"fd", frame.Down},
                                                    {u"fl", frame.Left},
                                                    {u"fr", frame.Right}};
  for (const QString& option : line.FieldsUpToSemicolon()) {
    if (option.startsWith(u'b')) options.FontStyles.Include(fsBold);
    if (option.startsWith(u's')) options.FontStyles.Include(fsItalic);
    if (option.startsWith(u'u')) options.FontStyles.Include(fsUnderline);
    if (option.startsWith(u'n')) options.Negative = true;
    if (option.startsWith(u'q')) options.Squeeze = IntegerOf(option.mid(1), 100);
    for (const auto& [letters, value] : lengths) {
      if (option.startsWith(letters))
        value = static_cast<float>(line.Length(option.sliced(letters.size())));
    }
  }
  return options;
}

// Returns the frame around a negative text. For the printer, the upper margin begins at the base
// line, and the frame of a centred text is as wide as its field.
TzelTextFrame FrameOf(const TzelText& text, TzelTextFrame frame,
                      const TJustification& justification) {
  if (!text.Negative() || text.GetNbLines() == 0) return frame;
  const TRectF letters = TZWDeUtils::InternalUnitsToMM(text.GetFirstTextLine()->GetBounds());
  const float ascent = text.GetBaseLine() - letters.Top;
  if (frame.Up > ascent) frame.Up -= ascent;
  if (justification.Alignment == TAlignment::taCenter) {
    const auto spare = static_cast<float>(justification.Width) - letters.Width();
    frame.Left = frame.Right = std::max(spare / 2, 0.0f);
  }
  return frame;
}

}  // namespace

void DecodeTextField(TConversion& conversion, TCommandLine& line) {
  const TObjectHead head = conversion.ReadHead(line);
  const QString font = line.NextField().trimmed();
  const QString fontName = conversion.Fonts.NameOf(font, conversion.Log);
  const double height = HeightOf(line.NextField(), line);
  TTextOptions options = ReadOptions(line);
  if (TFontTable::IsBold(font)) options.FontStyles.Include(fsBold);
  const TObjectData data = AnalyseTextData(conversion, line, head);
  if (data.Source && data.Invisible) {
    conversion.AddAlias(head.Name, *data.Source);
    // The printer's functions may refer to this field, so the object keeps its name for the export.
    if (data.DataResult == TzelTextDataResult::tdrFormula && !head.Name.isEmpty())
      dynamic_cast<IzelQuillanWidget&>(*data.Source).SetQuillanName(head.Name);
    return;
  }

  auto& text = conversion.Add<TzelText>(TzelLayoutObject::zelText, *head.Layer);
  conversion.GiveName(text, head.Name);
  const TzelLayerObjectsDefaultProperties& defaults = head.Layer->ObjectsDefaultProperties();
  text.Pen().SetColor(defaults.Pen.Color);
  text.Brush().SetColor(defaults.Brush.Color);
  text.TextFont().SetName(fontName);
  text.TextFont().SetStyle(options.FontStyles);
  text.TextFont().SetHeight(static_cast<float>(height));
  text.SetNegative(options.Negative);
  text.SetKerning(true);
  text.SetTracking(options.Tracking);
  text.SetSqueeze(options.Squeeze);
  text.SetAlignment(data.Justification.Alignment);
  data.ApplyTo(text);
  // The frame depends on the text's size, which is only known now.
  text.SetTextFrame(FrameOf(text, options.TextFrame, data.Justification));
  text.SetInvisible(data.Invisible);
  // The command contains the position at which the letters begin, but a label stores the position
  // of the frame.
  const TPointF margin(text.Negative() ? options.TextFrame.Left : 0, 0);
  TurnAndPlace(text, TZWDeUtils::InternalUnitsToMM(text.RefPoint()) + margin, head,
               data.Justification);
}

}  // namespace orv
