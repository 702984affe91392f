// Tools that create, select and reshape objects.
#include "model/objects/boxes/arc.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/lines/curve.h"
#include "model/objects/lines/polygon.h"
#include "model/objects/printer_code/ruvo.h"
#include "model/objects/text/text.h"
#include "plugins/designer/commands/actions.h"

namespace orv {

void TDesignerActions::AddObjectActions() {
  const auto tool = [this](const char* name, const char* caption, const char* hint,
                           const char* icon, const char* shortcut, const TZWDeShapeClass& kind) {
    return TRow{name,
                caption,
                hint,
                icon,
                shortcut,
                OnFrame([&kind](TframeDesigner& f) { f.Inserter().Insert(kind); }),
                {&S::HasFrame, [&kind](const S& s) { return s.Editor->NewShapeClass() == &kind; }}};
  };
  Add({tool("actInsertText", N_("Text"), N_("Insert a text"), "label-text", "Ctrl+T",
            TzelText::kClass),
       tool("actInsertPicture", N_("Picture"), N_("Insert a picture"), "label-picture", "Ctrl+I",
            TzelPicture::kClass),
       tool("actInsertRuvo", N_("Ruvo code"), N_("Insert Ruvo code"), "label-code", "",
            TzelRuvo::kClass),
       tool("actInsertLine", N_("Line"), N_("Insert a line"), "label-line", "Ctrl+L",
            TzelPolyLine::kClass),
       tool("actInsertPolygon", N_("Polygon"), N_("Insert a polygon"), "label-polygon", "",
            TzelPolygon::kClass),
       tool("actInsertArc", N_("Arc"), N_("Insert an arc"), "label-arc", "", TzelArc::kClass),
       tool("actInsertBezier", N_("Bezier"), N_("Insert a curve"), "label-bezier", "",
            TzelPolyBezier::kClass),
       tool("actInsertFreehand", N_("Freehand"), N_("Draw a line by hand"), "label-freehand", "",
            TzelFreeLine::kClass),
       {"actInsertBarcode",
        N_("Barcode"),
        N_("Insert a barcode"),
        "label-barcode",
        "Ctrl+B",
        OnFrame([](TframeDesigner& f) { f.Inserter().InsertBarcode(); }),
        {&S::HasFrame, [](const S& s) { return s.Frame->Inserter().IsInsertingBarcode(); }}}});
  AddTwins({{"actPopupInsertText", "actInsertText"},
            {"actPopupInsertBarcode", "actInsertBarcode"},
            {"actPopupInsertPicture", "actInsertPicture"}},
           {.Visible = &S::NothingSelected});
}

void TDesignerActions::AddShapeActions() {
  constexpr bool kOutline = true;
  constexpr bool kFilled = false;
  const auto tool = [this](const char* name, const char* caption, const char* hint,
                           const char* icon, const TZWDeShapeClass& kind, bool outlineOnly) {
    const auto isChosen = [&kind, outlineOnly](const S& s) {
      return s.Editor->NewShapeClass() == &kind &&
             s.Frame->Inserter().ShapeBrushClear() == outlineOnly;
    };
    const auto choose = [&kind, outlineOnly](TframeDesigner& f) {
      f.Inserter().Insert(kind, outlineOnly);
    };
    return TRow{name, caption, hint, icon, "", OnFrame(choose), {&S::HasFrame, isChosen}};
  };
  Add({tool("actInsertRect", N_("Rectangle"), N_("Insert a rectangle"), "label-rectangle",
            TzelRectangle::kClass, kOutline),
       tool("actInsertCircle", N_("Circle"), N_("Insert a circle"), "label-circle",
            TzelCircle::kClass, kOutline),
       tool("actInsertEllipse", N_("Ellipse"), N_("Insert an ellipse"), "label-ellipse",
            TzelEllipse::kClass, kOutline),
       tool("actInsertRectFilled", N_("Filled rectangle"), N_("Insert a filled rectangle"),
            "label-rectangle-filled", TzelRectangle::kClass, kFilled),
       tool("actInsertCircleFilled", N_("Filled circle"), N_("Insert a filled circle"),
            "label-circle-filled", TzelCircle::kClass, kFilled),
       tool("actInsertEllipseFilled", N_("Filled ellipse"), N_("Insert a filled ellipse"),
            "label-ellipse-filled", TzelEllipse::kClass, kFilled)});
}

void TDesignerActions::AddWidgetActions() {
  using enum TzelLayoutObject;
  const auto tool = [this](const char* name, const char* caption, const char* hint,
                           const char* icon, TzelLayoutObject kind) {
    return TRow{name,
                caption,
                hint,
                icon,
                "",
                OnFrame([kind](TframeDesigner& f) { f.Inserter().InsertWidget(kind); }),
                {&S::HasFrame}};
  };
  Add({tool("actInsertCounter", N_("Counter"), N_("Insert a counter"), "label-counter", zelCounter),
       tool("actInsertDateTime", N_("Date time"), N_("Insert a date"), "label-date", zelDateTime),
       tool("actInsertPrompt", N_("Prompt"), N_("Insert a prompt field"), "label-prompt",
            zelPrompt),
       tool("actInsertFormula", N_("Formula"), N_("Insert a formula"), "label-formula",
            zelFormula)});
  AddTwins({{"actPopupInsertCounter", "actInsertCounter"},
            {"actPopupInsertDatetime", "actInsertDateTime"},
            {"actPopupInsertPrompt", "actInsertPrompt"},
            {"actPopupInsertFormula", "actInsertFormula"}},
           {.Visible = &S::NothingSelected});
}

void TDesignerActions::AddToolActions() {
  using enum TZWDeEditState;
  const auto isIn = [](TZWDeEditState state) {
    return [state](const S& s) { return s.Editor->EditState() == state; };
  };
  const auto isSelecting = [](const S& s) {
    return !IsEditMode(s.Editor->EditState()) || s.Editor->EditState() == zwesToolEdit;
  };
  const auto repeats = [this](const S&) { return FWindow.RepeatCmd(); };
  Add({{"actToolSelect",
        N_("Select"),
        N_("Select, move and size objects"),
        "edit-select",
        "Esc",
        OnFrame([](TframeDesigner& f) { f.Editor().ToolSelect(); }),
        {&S::HasFrame, isSelecting}},
       {"actToolSelectAll",
        N_("Select All"),
        "",
        "edit-select-all",
        "Ctrl+A",
        OnEditor(&TZWDeEditor::SelectAll),
        {&S::HasFrame}},
       {"actToolDeselect",
        N_("Deselect"),
        "",
        "edit-select-none",
        "Ctrl+Shift+A",
        OnEditor(&TZWDeEditor::ClearSelection),
        {&S::AnySelected}},
       {"actToolPen",
        N_("Outline"),
        N_("Click on the selected line to add a point to it."),
        "format-add-node",
        "",
        OnEditor(&TZWDeEditor::BeginPointAdd),
        {&S::HasLine, isIn(zwesAddPoint)}},
       {"actToolRemovePoint",
        N_("Remove point"),
        N_("Click on a point of the selected line to remove it."),
        "format-remove-node",
        "",
        OnEditor(&TZWDeEditor::BeginPointRemove),
        {&S::HasLine, isIn(zwesRemovePoint)}},
       {"actRectangleZoom",
        N_("Rectangle zoom"),
        N_("Drag a rectangle around what you want to see."),
        "label-zoom-rectangle",
        "",
        OnEditor(&TZWDeEditor::SetPanView),
        {&S::HasFrame, isIn(zwesZoomRect)}},
       {"actRepeatCmd",
        N_("Repeat last object"),
        N_("Keep the tool after an object is drawn. A right click ends it."),
        "media-playlist-repeat",
        "",
        [this](bool checked) { FWindow.SetRepeatCmd(checked); },
        {.Checked = repeats}}});
  AddTwins({{"actPopupRepeatCmd", "actRepeatCmd"}},
           {.Checked = repeats, .Visible = &S::NothingSelected});
}

}  // namespace orv
