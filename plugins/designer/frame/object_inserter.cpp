#include "plugins/designer/frame/object_inserter.h"

#include <QApplication>

#include "base/scope_guard.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "drawing/shapes/shape_guards.h"
#include "model/base/errors.h"
#include "model/document/widgets/counter.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/boxes/ellipse.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/lines/poly_line.h"
#include "model/objects/text/text.h"
#include "packages/framework/forms/showing_errors.h"
#include "plugins/designer/base/picture_dialog.h"
#include "plugins/designer/frame/object_dialogs.h"
#include "plugins/designer/properties/show_shape_dialog.h"
#include "plugins/designer/properties/widgets/counter_mask.h"

namespace orv {
namespace {

using enum TSDPageSelect;

TSDPageSelect PageOfWidget(TzelLayoutObject kind) {
  switch (kind) {
    case TzelLayoutObject::zelCounter:
      return sdpsCounter;
    case TzelLayoutObject::zelDateTime:
      return sdpsDateTime;
    case TzelLayoutObject::zelPrompt:
      return sdpsPrompt;
    default:
      return sdpsFormula;
  }
}

bool CanBeFilled(const TZWDeShapeBase& shape) {
  return dynamic_cast<const TzelRectangle*>(&shape) || dynamic_cast<const TzelCircle*>(&shape) ||
         dynamic_cast<const TzelEllipse*>(&shape);
}

// Returns the distance by which [low, high] must move to lie within [0, length]. Returns 0 for a
// range that is too long.
float WayInto(float length, float low, float high) {
  if (high - low > length) return 0;
  return std::clamp(low, 0.0f, length - (high - low)) - low;
}

// Moves a new barcode back to the label. Its size is only known after it was created, and it
// extends upwards from the point that the user clicked.
void KeepOnLabel(TZWDeShapeBase& shape, const TRectF& label) {
  const TRectF r = shape.GetRotatedBounds();
  shape.MoveByWithRef(WayInto(label.Right, r.Left, r.Right),
                      WayInto(label.Bottom, r.Top, r.Bottom));
}

}  // namespace

TObjectInserter::TObjectInserter(TZWDeEditor& editor, TzelObjectsDB& document)
    : FEditor(editor),
      FDocument(document),
      FCurrentBCClass(TZWDeRegister::FindShape(QStringLiteral("TzelBC_EAN13"))) {
  editor.OnNewShape = [this](TZWDeSurface&, TZWDeShapeBase& shape) { NewShape(shape); };
  editor.OnEndNewShape = [this](TZWDeSurface&, TZWDeShapeBase*& shape) { EndNewShape(shape); };
  FClient.OnInsertShape =
      FClient.OnRemoveLayer = [this](TZWDeSurface&, TZWDeShapeBase&) { FKeepStyle.reset(); };
  FClient.OnNewShapeClass = [this](TZWDeSurface&) {
    if (FEditor.NewShapeClass()) return;
    FDragDropTextValue.clear();
    ReleaseWidget();
  };
  editor.RegisterClient(FClient);
}

void TObjectInserter::Insert(const TZWDeShapeClass& shapeClass, bool outlineOnly) {
  FShapeBrushClear = outlineOnly;
  FEditor.RestartNewShape();
  FEditor.SetNewShapeClass(&shapeClass);
  FEditor.setFocus();
}

void TObjectInserter::InsertBarcode() {
  Insert(*FCurrentBCClass);
}

bool TObjectInserter::IsInsertingBarcode() const {
  return FEditor.NewShapeClass() && FEditor.NewShapeClass() == FCurrentBCClass;
}

void TObjectInserter::InsertDroppedText(const QString& text) {
  Insert(TzelText::kClass);
  FDragDropTextValue = text;
}

void TObjectInserter::InsertWidget(TzelLayoutObject kind) {
  FEditor.SetSelecting();
  const TShapeDlgResult result =
      ShowShapeDlg(&FEditor, FEditor, FDocument, nullptr, PageOfWidget(kind), kind);
  if (!result.IsOK()) return;
  {
    const TEditStep step(FEditor);
    TZWDeShapeBase& widget = *FDocument.AddObject(kind);
    RenameNewWidget(widget, result.Object->Name());
    const TShapeUpdate update(widget);
    widget.Assign(*result.Object);
    FLinkedWidgetID = widget.ID();
  }
  Insert(TzelText::kClass);
}

// Renames the widget. If the new name is already in use, the widget keeps its automatic name.
void TObjectInserter::RenameNewWidget(TZWDeShapeBase& widget, const QString& name) {
  if (name.isEmpty()) return;
  try {
    widget.SetName(name);
  } catch (const EzelUniqueName&) {
    ShowTaskDialog(&FEditor, {.Title = Tr("Warning"),
                              .Content = QString::asprintf(gettext("Name '%s' is not unique"),
                                                           qUtf8Printable(name)),
                              .Icon = QMessageBox::Warning});
  }
}

TZWDeShapeBase* TObjectInserter::LinkedWidget() const {
  return FLinkedWidgetID ? FDocument.ShapeByID(*FLinkedWidgetID) : nullptr;
}

void TObjectInserter::ReleaseWidget() {
  TZWDeShapeBase* const widget = LinkedWidget();
  FLinkedWidgetID.reset();
  if (widget && AsWidget(widget)->GetClientCount() == 0) widget->Destroy();
}

void TObjectInserter::NewShape(const TZWDeShapeBase& shape) {
  // A line ends after its second point, except in repeat mode, in which the user can add more
  // points.
  constexpr auto kOption = TZWDeEditOption::zwdoLeftClickEndsCreation;
  const bool endsAtOnce = dynamic_cast<const TzelPolyLine*>(&shape) && !RepeatCmd;
  FEditor.SetEditOptions(endsAtOnce ? FEditor.EditOptions() + kOption
                                    : FEditor.EditOptions() - kOption);
}

void TObjectInserter::EndNewShape(TZWDeShapeBase*& shape) {
  bool isKept = false;
  if (TZWDeLayer* const layer = FEditor.GetActiveLayer())
    RunShowingErrors(&FEditor, [&] { isKept = Finish(shape, *layer); });
  if (!isKept) {
    shape = nullptr;
    FKeepStyle.reset();
  } else if (shape->Has(TZWDeShapeStyle::zwssSingleClickCreation)) {
    KeepOnLabel(*shape, FDocument.GetBounds());
  }
  if (!RepeatCmd) FEditor.SetSelecting();
}

bool TObjectInserter::Finish(TZWDeShapeBase*& shape, TZWDeLayer& layer) {
  shape->ObjectsDB = &FDocument;
  layer.AssignDefaultPropertiesToShape(*shape);
  if (dynamic_cast<TzelPicture*>(shape)) return LoadPicture(*shape);
  if (auto* const text = dynamic_cast<TzelText*>(shape))
    text->TextFont().AssignRec(layer.ObjectsDefaultProperties().Font);
  if (AsWidget(shape)) return FillIn(shape, layer);
  if (CanBeFilled(*shape)) {
    // The shape begins without a fill. If it is to be filled, it gets the layer's fill when it is
    // inserted.
    shape->Brush().SetStyle(TBrushStyle::bsClear);
    if (FShapeBrushClear) {
      shape->Brush().SetColor(clNone);
      FKeepStyle.emplace(layer);
    }
  }
  return true;
}

bool TObjectInserter::LoadPicture(TZWDeShapeBase& shape) {
  const std::optional<QString> file = AskForPicture(FEditor);
  if (!file) return false;
  QApplication::setOverrideCursor(Qt::WaitCursor);
  const base::ScopeGuard done(&QApplication::restoreOverrideCursor);
  shape.Picture().LoadFromFile(*file, shape.Picture().GraphicClassCallBack);
  return true;
}

bool TObjectInserter::FillIn(TZWDeShapeBase*& shape, TZWDeLayer& layer) {
  const bool isBarcode = dynamic_cast<TzelBarcode*>(shape) != nullptr;
  if (TZWDeShapeBase* const widget = LinkedWidget()) {
    LinkToWidget(static_cast<TzelPackage&>(*shape), *widget);
  } else if (!FDragDropTextValue.isEmpty()) {
    shape->SetText(std::exchange(FDragDropTextValue, {}));
  } else {
    TShapeDlgResult result =
        ShowShapeDlg(&FEditor, FEditor, FDocument, shape, isBarcode ? sdpsBarcode : sdpsText);
    if (result.BarCodeRecreated) {
      shape = result.Object;
      shape->ObjectsDB = &FDocument;
      FEditor.RedefineNewShape(std::move(result.NewObject));
    }
    if (result.IsOK()) FKeepStyle.emplace(layer);
  }
  if (isBarcode) {
    FCurrentBCClass = static_cast<TzelBarcode*>(shape)->ShapeClass();
    if (RepeatCmd) FEditor.SetNewShapeClass(FCurrentBCClass);
    if (!shape->GetText().isEmpty()) CheckBarcode(FEditor, *shape);
  } else if (const auto* const text = dynamic_cast<const TzelText*>(shape)) {
    CheckText(FEditor, *text);
  }
  return shape->GetDataBehavior() != TzelDataBehavior::zeldbNone || !shape->GetText().isEmpty();
}

void TObjectInserter::LinkToWidget(TzelPackage& object, TZWDeShapeBase& widget) {
  auto* const text = dynamic_cast<TzelText*>(&object);
  const auto* const counter = dynamic_cast<TzelCounter*>(&widget);
  if (text && counter) FitMaskToCounter(text->GetMask(), *counter);
  object.DataLink().SetVariable(&widget);
}

}  // namespace orv
