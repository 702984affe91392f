#include "plugins/tools/label_import/program/conversion.h"

#include <QtMath>

#include "drawing/containers/layer.h"
#include "model/base/errors.h"

namespace orv {

QString LabelNameOf(QString programName) {
  std::ranges::replace_if(
      programName, [](QChar c) { return !c.isLetter() && !c.isDigit(); }, u'_');
  const bool startsWithLetter = programName.isEmpty() || programName.front().isLetter();
  return startsWithLetter ? programName : u'N' + programName;
}

TConversion::TConversion(TzelObjectsDB& label, TMessageLog& log, TFontTable fonts,
                         bool isColorPrinter)
    : Label(label),
      Log(log),
      Fonts(std::move(fonts)),
      FStandardLayer(label.GetLayer(label.CreateNewLayer())) {
  if (isColorPrinter) {
    FColorLayer = label.GetLayer(label.CreateNewLayer());
    TzelLayerObjectsDefaultProperties& defaults = FColorLayer->ObjectsDefaultProperties();
    defaults.Pen.Color = defaults.Brush.Color = clRed;
  }
  label.SetActiveLayer(FStandardLayer);
}

TObjectHead TConversion::ReadHead(TCommandLine& line) const {
  TObjectHead head{.Layer = FStandardLayer};
  QString field = line.NextField();
  if (line.Status() == TzelLineParserStatus::lpsSemiColumn) {
    head.Name = LabelNameOf(field.trimmed().mid(1));
    field = line.NextField();
  }
  head.Position.x = static_cast<float>(line.Length(field));
  head.Position.y = static_cast<float>(line.NextLength());
  head.Rotation = NumberOf(line.NextField());
  if (!FColorLayer) return head;

  // Positions beyond the label's width belong to the red layer. At the edge itself, the direction
  // decides: an object that extends to the right is red, and one that extends to the left is black.
  constexpr float kRounding = 0.005f;
  const auto width = static_cast<float>(Label.LayoutProperties().Width());
  const bool leadsBack = std::cos(qDegreesToRadians(head.Rotation)) < -kRounding;
  if (head.Position.x > width + (leadsBack ? kRounding : -kRounding)) {
    head.Position.x = std::max(head.Position.x - width, 0.0f);
    head.Layer = FColorLayer;
  }
  return head;
}

TZWDeShapeBase* TConversion::FindSource(const QString& programName) const {
  const QString name = LabelNameOf(programName);
  TZWDeShapeBase* const named = Label.ShapeByName(name);
  return named ? named : FAliases.value(name);
}

void TConversion::GiveName(TZWDeShapeBase& shape, const QString& name) {
  if (name.isEmpty()) return;
  // The label may have given this name to an object that has none in the program. That object gets
  // another name. The objects are only searched if the name is already in use.
  TZWDeShapeBase* const holder =
      Label.IsNameUnique(name, &shape) ? nullptr : Label.ShapeByName(name);
  if (holder && holder != &shape && !FNamedByProgram.contains(holder)) {
    Label.SetObjectName(*holder);
    Label.SetQuillanName(*holder);
  }
  try {
    shape.SetName(name);
    FNamedByProgram += &shape;
  } catch (const EzelUniqueName& error) {
    Log.AddError(error);
  }
}

}  // namespace orv
