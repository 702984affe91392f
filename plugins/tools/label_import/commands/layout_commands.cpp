// Commands that refer to the whole label, and blocks of printer code.
#include "common/text/translate.h"
#include "model/objects/printer_code/ruvo.h"
#include "plugins/tools/label_import/commands/commands.h"

namespace orv {
namespace {

using enum TzelLineParserStatus;

bool IsSensor(const QString& field) {
  return field.size() <= 2 && (field.startsWith(u'e') || field.startsWith(u'l'));
}

void ReadColumns(TzelLayoutProperties& layout, TCommandLine& line) {
  const QString pitch = line.NextField();
  if (pitch.isEmpty()) return;
  layout.LayoutGrid().SetColumnsGap(line.Length(pitch) - layout.Width());
  if (line.Status() == lpsComma) layout.LayoutGrid().SetColumns(IntegerOf(line.NextField(), 1));
}

}  // namespace

void DecodeLabelSize(TConversion& conversion, TCommandLine& line) {
  constexpr double kPageMargin = 3;
  TzelLayoutProperties& layout = conversion.Label.LayoutProperties();
  const QString first = line.NextField().trimmed();
  layout.Margins().SetLeft(IsSensor(first) ? line.NextLength() : line.Length(first));
  layout.Margins().SetTop(line.NextLength());
  // A missing size does not change the label, because a label without width or height would be
  // invisible.
  const auto sizeOr = [&](double otherwise) {
    const double size = line.NextLength();
    return size > 0 ? size : otherwise;
  };
  layout.SetHeight(sizeOr(layout.Height()));
  const double pageHeight = std::max(line.NextLength(), layout.Height());
  layout.SetGap(pageHeight - layout.Height());
  layout.SetPageHeight(pageHeight);
  const int heads = conversion.IsColorPrinter() ? 2 : 1;
  layout.SetWidth(sizeOr(layout.Width() * heads) / heads);
  layout.SetPageWidth(layout.Width() + kPageMargin);
  conversion.Label.UpdateLayersSize();
  if (line.Status() == lpsComma) ReadColumns(layout, line);
  if (line.Status() == lpsSemiColumn) layout.SetDisplayName(line.RestOfLine());
}

void DecodeJobName(TConversion& conversion, TCommandLine& line) {
  const QString name = line.RestOfLine().trimmed();
  if (!name.isEmpty()) conversion.Label.LayoutProperties().SetDisplayName(name);
}

void DecodeReplace(TConversion& conversion, TCommandLine& line) {
  const QString name = line.NextField().trimmed();
  if (!conversion.Label.SetShapeTextByName(LabelNameOf(name), line.RestOfLine(), false))
    conversion.Log.AddWarning(N_("Object named %s could not be found for Replace command"), name);
}

void AddRuvo(TConversion& conversion, const QStringList& code) {
  constexpr float kSide = 10;
  auto& block =
      conversion.Add<TzelRuvo>(TzelLayoutObject::zelRuvo, *conversion.Label.GetActiveLayer());
  block.SetLines(code);
  block.SetMMBounds(0, 0, kSide, kSide);
}

}  // namespace orv
