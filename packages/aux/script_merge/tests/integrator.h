// Sample classes that an integrator adds to the library: an object that draws, a parser for each
// kind of script that uses it, and a merge over a file of records.
#pragma once

#include "model/document/roots/drawn_object.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/text/text.h"
#include "packages/aux/script_merge/merge/merge_dataset.h"
#include "packages/aux/script_merge/parser/merge_utils.h"
#include "packages/aux/script_merge/parser/objects_parser.h"
#include "packages/aux/script_merge/parser/vbscript_result.h"
#include "packages/framework/documents/document.h"

namespace orv::testing {

// The object that VBScript scripts know as "ZEL". Reference points count from 1.
class TLabelPen : public QObject {
  Q_OBJECT

 public:
  Q_INVOKABLE void Rectangle(int origin, float x, float y, float width, float height) {
    TZWDeShapeBase& box = *Label->AddObject(TzelLayoutObject::zelRectangle);
    box.Brush().SetStyle(TBrushStyle::bsClear);
    dynamic_cast<TDrawnObject&>(box).SetMMBounds(0, 0, width, height);
    Place(box, origin, x, y);
  }
  Q_INVOKABLE void Text(int origin, float x, float y, const QString& value, const QString& font,
                        float height, float /*space*/, int /*weight*/) {
    auto& text = static_cast<TzelText&>(*Label->AddObject(TzelLayoutObject::zelText));
    text.TextFont().SetName(font);
    text.TextFont().SetHeight(height);
    text.SetText(value);
    Place(text, origin, x, y);
  }
  Q_INVOKABLE void DataMatrix(int origin, float x, float y, const QString& value, float dot) {
    auto& code =
        static_cast<TzelBC_DataMatrix&>(*Label->AddBarCodeObject(&TzelBC_DataMatrix::kClass));
    code.SetDotSize(dot);
    code.SetText(value);
    Place(code, origin, x, y);
  }

  TzelObjectsDB* Label = nullptr;

 private:
  static void Place(TZWDeShapeBase& shape, int origin, float x, float y) {
    shape.SetMMPosition(static_cast<TZWDeShapeRefPos>(origin - 1), x, y);
  }
};

class TDrawingParser : public TZelBasicScriptToObjectsDBParser {
  void DoAfterSubMainFound() override { FPen.Label = &Document()->ObjectsDB(); }
  void OnRectangleFound() override {
    FPen.Rectangle(Origin(), Element.x, Element.y, Element.Width, Element.Height);
  }
  void OnTextFound() override {
    FPen.Text(Origin(), Element.x, Element.y, Element.Text, Element.FontName, Element.FontHeight, 0,
              0);
  }
  void OnDatamatrixFound() override {
    const QString value =
        Element.VarName.isEmpty() ? TzelMergeUtils::WithoutQuotes(Element.Text) : Element.Text;
    FPen.DataMatrix(Origin(), Element.x, Element.y, value, Element.BCParams.DotSize);
  }
  int Origin() const { return static_cast<int>(Element.Origin) + 1; }

  TLabelPen FPen;
};

class TDrawingScript : public TzelVBScriptResult {
 public:
  TzelKindOfScript GetKindOfScript() const override { return TzelKindOfScript::zelksObjectsDB; }
  void SetDocument(TzelDocument* value) override {
    TzelVBScriptResult::SetDocument(value);
    FPen.Label = &value->ObjectsDB();
  }

 private:
  void AddAutoObjects(TawAutoObjects& objects) override { objects.push_back({"ZEL", &FPen}); }

  TLabelPen FPen;
};

// Merges records from XML: <Jobs><Job script="plate"><Serial>4711</Serial></Job></Jobs>
class TRecordMerge : public TzelBasicScriptXMLMerge {
 public:
  TRecordMerge() {
    InstructionFileName = DefaultInstructionFile();
    LoadScriptFromFile = true;
    DefaultLayoutWidth = 60;
    DefaultLayoutHeight = 30;
  }

 private:
  std::unique_ptr<TZelCustomScriptParser> CreateScriptParser() override {
    auto parser = std::make_unique<TDrawingParser>();
    parser->OnGetVarStrValue = [this](const QString& name, QString& value) {
      return TzelMergeUtils::GetXMLValue(FRecordNode, name, value);
    };
    return parser;
  }
  bool DoOnFileStreamOpened(std::unique_ptr<QFile>& stream) override {
    if (const auto parsed = FXMLDocument.load_string(stream->readAll()); !parsed)
      throw std::runtime_error(parsed.description());
    FLayoutRoot = FXMLDocument.child("Jobs");
    for (const pugi::xml_node job : FLayoutRoot.children("Job")) {
      FNodeList.push_back(job);
      NewLayoutInfos().ScriptName = job.attribute("script").value();
      FLayouts.back().ScriptContent = job.child_value("Script");
    }
    return !FLayoutRoot.empty();
  }
};

}  // namespace orv::testing
