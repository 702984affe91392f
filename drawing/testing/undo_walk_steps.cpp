// The steps that a random walk takes in an editor.
#include "drawing/containers/shape_tree.h"
#include "drawing/testing/undo_walk.h"

namespace orv::testing {

using Editor = TZWDeCustomEditor;

TZWDeLayer& TUndoWalk::AnyLayer() {
  return *FEditor.GetLayer(Number(0, FEditor.GetLayerCount() - 1));
}

TZWDeShapeBase* TUndoWalk::AnyShape(const std::function<bool(TZWDeShapeBase&)>& fits) {
  std::vector<TZWDeShapeBase*> shapes;
  for (int i = 0; i < FEditor.GetLayerCount(); ++i) {
    ForShapeTree(*FEditor.GetLayer(i), [&](TZWDeShapeBase& shape) {
      if (shape.GetOwner() && fits(shape)) shapes.push_back(&shape);
    });
  }
  if (shapes.empty()) return nullptr;
  TZWDeShapeBase* const shape = AnyOf(shapes);
  FDetail += u' ' + QLatin1String(shape->ClassName());
  return shape;
}

TZWDeShapeBase* TUndoWalk::SelectOne() {
  FEditor.Select(AnyShape([this](TZWDeShapeBase& shape) { return FEditor.CanSelect(&shape); }));
  return FEditor.GetSelection(0);
}

void TUndoWalk::SelectSome() {
  FEditor.SelectAll();
  std::vector<TZWDeShapeBase*> shapes = FEditor.GetSelections();
  std::ranges::shuffle(shapes, FRandom);
  shapes.resize(std::min(shapes.size(), static_cast<size_t>(Number(1, 3))));
  FEditor.SelectList(shapes);
}

void TUndoWalk::AddCommands() {
  const auto onSelection = [this](const char* name, void (TEditorCommands::*command)()) {
    const auto run = [this, command] { SelectSome(), (FEditor.*command)(); };
    FSteps.push_back({name, run, true});
  };
  onSelection("delete", &Editor::DeleteSelection);
  onSelection("to front", &Editor::BringToFront);
  onSelection("to back", &Editor::SendToBack);
  onSelection("forward", &Editor::BringForward);
  onSelection("backward", &Editor::SendBackward);
  onSelection("group", &Editor::GroupSelection);
  onSelection("pack", &Editor::PackSelection);
  onSelection("defaults", &Editor::AssignDefaultPropertiesToSelection);
  onSelection("cut", &Editor::CutToClipboard);
  const auto command = [this](const char* name, std::function<void()> run) {
    FSteps.push_back({name, std::move(run), true});
  };
  command("ungroup", [this] { FEditor.SelectAll(), FEditor.UngroupSelection(); });
  command("unpack", [this] { FEditor.SelectAll(), FEditor.UnpackSelection(); });
  command("lock", [this] { SelectOne(), FEditor.LockSelection(); });
  command("paste", [this] {
    SelectSome();
    FEditor.CopyToClipboard();
    FEditor.SetActiveLayer(&AnyLayer());
    FEditor.PasteFromClipboard();
  });
  command("make", [this] {
    if (!Makers.empty()) AnyLayer().Add(AnyOf(Makers)());
  });
  command("to another layer", [this] {
    TZWDeShapeBase* const shape = SelectOne();
    if (!shape) return;
    TZWDeLayer& layer = AnyLayer();
    const int index = Number(0, layer.ItemCount());
    const TEditStep step(FEditor);
    const TSkipDefaults skip(layer);
    if (shape->GetOwner() == &layer) return layer.ReorderShape(shape->GetIndex(), index);
    layer.Insert(index, *shape);
  });
  command("turn together", [this] {
    SelectSome();
    const TPointF center = FEditor.SelectionRectangle().Center();
    const TEditStep step(FEditor);
    for (TZWDeShapeBase* const shape : FEditor.Selections())
      shape->RotateAroundPoint(90, center, {});
  });
}

void TUndoWalk::AddGestures() {
  const auto gesture = [this](const char* name, std::function<void()> run) {
    const auto prepared = [this, run] {
      TZWDeEditOptions options = FEditor.EditOptions();
      options.Set(TZWDeEditOption::zwdoSnapToGrid, Flag());
      FEditor.SetEditOptions(options - TZWDeEditOption::zwdoShowGuides);
      FEditor.SetActiveLayer(&AnyLayer());
      run();
      FEditor.SetSelecting();
    };
    FSteps.push_back({name, prepared, true});
  };
  gesture("draw", [this] { DrawShape(); });
  gesture("draw", [this] { DrawShape(); });
  gesture("size", [this] { DragHandle(); });
  gesture("size", [this] { DragHandle(); });
  gesture("points", [this] { EditPoints(); });
  gesture("move", [this] {
    SelectSome();
    if (FEditor.SelectionCount() == 0) return;
    const TPointF center = FEditor.GetSelection(0)->GetRotatedBounds().Center();
    if (FEditor.GetLayerRect().Contains(center)) FUser.Drag(center, Point());
  });
  gesture("arrow", [this] {
    static constexpr Qt::KeyboardModifier kKeys[] = {Qt::NoModifier, Qt::ShiftModifier,
                                                     Qt::ControlModifier};
    SelectSome();
    const auto arrow = static_cast<Qt::Key>(Number(Qt::Key_Left, Qt::Key_Down));
    FUser.Type(arrow, AnyOf(kKeys));
  });
}

void TUndoWalk::DrawShape() {
  if (Classes.empty()) return;
  FEditor.SetNewShapeClass(AnyOf(Classes));
  FDetail = u' ' + QLatin1String(FEditor.NewShapeClass()->Name);
  const TPointF start = Point();
  FUser.Drag(start, start + TPointF(30, 20));
  if (FEditor.NewShape()) FUser.Click(start + TPointF(50, 60));
  if (FEditor.NewShape()) FUser.DoubleClick(start + TPointF(-10, 70));
}

void TUndoWalk::DragHandle() {
  const TZWDeShapeBase* const shape = SelectOne();
  if (!shape) return;
  const int index = Number(0, (shape->GetPointCount() > 0 ? shape->GetPointCount() : 4) - 1);
  const TPointF handle = TZWDeUtils::RotatePoint(shape->GetPointValue(index), shape->BoundsAngle(),
                                                 shape->RotationPoint());
  if (!FEditor.GetLayerRect().Contains(handle)) return;
  const TPointF way{Number(-30, 30), Number(-30, 30)};
  FUser.Drag(handle, handle + way, Flag() ? Qt::AltModifier : Qt::NoModifier);
}

void TUndoWalk::EditPoints() {
  TZWDeShapeBase* const shape = AnyShape([this](TZWDeShapeBase& one) {
    return FEditor.CanSelect(&one) && one.Has(TZWDeShapeStyle::zwssAcceptsPoint);
  });
  if (!shape) return;
  FEditor.Select(shape);
  const TRectF piece = TRectF::At(shape->GetPointValue(0)).United(shape->GetPointValue(1));
  const bool adds = Flag();
  adds ? FEditor.BeginPointAdd() : FEditor.BeginPointRemove();
  const TPointF p = adds ? piece.Center() : shape->GetPointValue(0);
  if (FEditor.GetLayerRect().Contains(p)) FUser.Click(p);
}

void TUndoWalk::AddSetters() {
  using Shape = TZWDeShapeBase;
  Change("name", [this](Shape& shape) { shape.SetName(Word()); });
  Change("user data", [this](Shape& shape) { shape.SetUserData1(Flag() ? Word() : QString()); });
  Change("visible", [](Shape& shape) { shape.SetVisible(!shape.Visible()); });
  Change("unlock", [](Shape& shape) { shape.SetLocked(false); });
  Change("turn",
         [this](Shape& shape) { shape.SetRotation(static_cast<float>(Number(0, 23) * 15)); });
  Change("pen", [this](Shape& shape) { shape.Pen().SetColor(Color()); });
  Change("brush", [this](Shape& shape) { shape.Brush().SetColor(Color()); });
  Change("font", [](Shape& shape) { shape.Font().SetStyle(TFontStyle::fsBold); });
  Change("picture", [this](Shape& shape) {
    if (!shape.Has(TZWDeShapeStyle::zwssUsesPicture)) return;
    QImage image(Number(2, 9), 4, QImage::Format_RGB32);
    image.fill(ToQColor(Color()));
    TZWDePicture picture;
    if (Flag()) picture.Picture().SetImage(image);
    shape.SetPicture(picture);
  });
  for (int i = 0; i < 4; ++i) Change("property", [this](Shape& shape) { SetAnyProperty(shape); });
}

void TUndoWalk::SetAnyProperty(TPublisher& object) {
  std::vector<const TPublishedProperty*> properties = object.Published().All();
  std::erase_if(properties, [this](const TPublishedProperty* property) {
    return Skipped.contains(QLatin1String(property->Name)) ||
           (!property->Set && property->Kind != TTypeKind::tkClass);
  });
  if (properties.empty()) return;
  const TPublishedProperty& property = *AnyOf(properties);
  FDetail += u'.' + QLatin1String(property.Name);
  if (property.Kind != TTypeKind::tkClass) {
    const QVariant value = AnyValue(property, object);
    FDetail += u" = "_qs + value.toString();
    property.Set(object, value);
  } else if (auto* const part = property.Get(object).value<TPublisher*>()) {
    SetAnyProperty(*part);
  }
}

QVariant TUndoWalk::AnyValue(const TPublishedProperty& property, const TPublisher& object) {
  const int members = std::max(static_cast<int>(property.Members.size()), 1);
  switch (property.Kind) {
    case TTypeKind::tkFloat:
      return Number(1, 200) / 4.0;
    case TTypeKind::tkEnumeration:
      return Number(0, members - 1);
    case TTypeKind::tkSet:
      return property.Get(object).toULongLong() ^ (1ULL << Number(0, members - 1));
    case TTypeKind::tkString:
      return Word();
    default:
      return Number(1, 30);
  }
}

}  // namespace orv::testing
