// The data that all commands of a program use: the label with its one or two new layers, the names
// in the program, the fonts and the log.
#pragma once

#include <QHash>
#include <QSet>

#include "model/document/objects_db.h"
#include "plugins/tools/label_import/program/command_line.h"
#include "plugins/tools/label_import/program/font_table.h"
#include "plugins/tools/label_import/program/message_log.h"

namespace orv {

// The beginning of all commands that create an object: ":name;x,y,rotation". The name may be
// missing.
struct TObjectHead {
  QString Name;
  TPointF Position;  // in millimetres
  double Rotation = 0;
  TZWDeLayer* Layer = nullptr;
};

// The name under which a label holds a field of the program. Programs also use names that a label
// refuses, such as "SSCC$A0" and "1".
QString LabelNameOf(QString programName);

class TConversion {
 public:
  // Adds the program's layers to the label.
  TConversion(TzelObjectsDB& label, TMessageLog& log, TFontTable fonts, bool isColorPrinter);

  bool IsColorPrinter() const { return FColorLayer != nullptr; }
  TZWDeLayer& StandardLayer() const { return *FStandardLayer; }

  TObjectHead ReadHead(TCommandLine& line) const;

  // Adds an object to `layer`, which becomes the active one.
  template <typename Shape>
  Shape& Add(TzelLayoutObject kind, TZWDeLayer& layer) {
    Label.SetActiveLayer(&layer);
    return dynamic_cast<Shape&>(*Label.AddObject(kind));
  }

  // Names the shape, unless the name is empty. If the label refuses the name, this is reported in
  // the log, and the shape keeps its own name.
  void GiveName(TZWDeShapeBase& shape, const QString& name);

  // Returns the object that provides the content of a field of the program, or null.
  TZWDeShapeBase* FindSource(const QString& programName) const;
  // Registers a field that is not shown and only passes on the content of another object. No object
  // is created for it.
  void AddAlias(const QString& name, TZWDeShapeBase& source) { FAliases[name] = &source; }

  TzelObjectsDB& Label;
  TMessageLog& Log;
  TFontTable Fonts;

 private:
  TZWDeLayer* FStandardLayer;
  TZWDeLayer* FColorLayer = nullptr;
  QSet<const TZWDeShapeBase*> FNamedByProgram;
  QHash<QString, TZWDeShapeBase*> FAliases;
};

}  // namespace orv
