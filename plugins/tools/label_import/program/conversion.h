// What all commands of one program work on: the label with its one or two new layers, the names
// that the program has given, the fonts and the log.
#pragma once

#include <QHash>
#include <QSet>

#include "model/document/objects_db.h"
#include "plugins/tools/label_import/program/command_line.h"
#include "plugins/tools/label_import/program/font_table.h"
#include "plugins/tools/label_import/program/message_log.h"

namespace orv {

// How the commands that make an object begin: ":name;x,y,rotation". The name may be missing.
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

  // Names the shape, unless the name is empty. A name that the label refuses is logged, and the
  // shape keeps its own.
  void GiveName(TZWDeShapeBase& shape, const QString& name);

  // The object that gives a field of the program its content, or null.
  TZWDeShapeBase* FindSource(const QString& programName) const;
  // For a field that is not shown and only passes another object's content on: it gets no object.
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
