#include "export/pictures/covers.h"

#include "drawing/geometry/convert.h"
#include "export/pictures/bitmap_tools.h"
#include "export/pictures/inks.h"
#include "export/pictures/rendering.h"
#include "model/document/settings/layout_properties.h"
#include "model/objects/barcodes/object/barcode.h"

namespace orv {
namespace {

constexpr QRgb kWhite = 0xFFFFFFFF;

bool IsLight(const TZWDeShapeBase& shape) {
  return !IsDark(ToQColor(InkColor(shape)).rgb());
}

// Returns the text of the shape and those of its members.
QString TextsOf(TZWDeShapeBase& shape) {
  QString texts = shape.GetText();
  if (!shape.Has(TZWDeShapeStyle::zwssIsContainer)) return texts;
  for (const ShapePtr& member : AsContainer(shape)->Items())
    texts += QChar::Null + TextsOf(*member);
  return texts;
}

// Returns whether the computer knows all dots of the object on each label.
bool IsKnown(TQLHelper& helper, TZWDeShapeBase& shape) {
  return helper.Knows(shape) && !helper.Origins.Has(shape, TOrigin::Clock);
}

}  // namespace

TCoverFinder::TCoverFinder(TQLHelper& helper)
    : FHelper(helper), FLabel(TZWDeUtils::MMToInternalUnits(helper.Layout.OrientedLabel())) {}

void TCoverFinder::Find(const std::vector<TZWDeShapeBase*>& painted) {
  FObjects.clear();
  FHelper.CoveredObjects.clear();
  FHelper.LightObjects.clear();
  FHelper.DarkGrounds.clear();
  for (TZWDeShapeBase* const shape : painted)
    FObjects.push_back({.Shape = shape, .Ink = OnlyInk(*shape, FHelper.ColorPrinter)});
  if (!FHelper.ColorPrinter && std::ranges::all_of(FObjects, [](const TPaintedObject& object) {
        return object.Ink && !IsLight(*object.Shape);
      }))
    return FObjects.clear();
  for (TPaintedObject& object : FObjects) Measure(object);
  for (size_t i = 0; i < FObjects.size(); ++i) FindGroundOf(i);
  for (size_t i = 0; i < FObjects.size(); ++i) FindCoversOf(i);
}

void TCoverFinder::FindFurther() {
  std::vector<TRectF> changed;
  for (TPaintedObject& object : FObjects) {
    if (object.Texts == TextsOf(*object.Shape)) continue;
    Measure(object);
    changed.push_back(object.Box);
  }
  std::vector<size_t> touched;
  for (size_t i = 0; i < FObjects.size(); ++i) {
    const auto touches = [&](const TRectF& box) { return box.Intersects(FObjects[i].Box); };
    if (std::ranges::any_of(changed, touches)) touched.push_back(i);
  }
  for (const size_t i : touched) FindGroundOf(i);
  for (const size_t i : touched) FindCoversOf(i);
}

void TCoverFinder::Measure(TPaintedObject& object) const {
  object.Box = PaintedBox(FHelper, *object.Shape);
  object.Texts = TextsOf(*object.Shape);
}

void TCoverFinder::FindGroundOf(size_t index) {
  TPaintedObject& object = FObjects[index];
  if (FHelper.ColorPrinter || !object.Ink || !IsLight(*object.Shape)) return;
  const TShare share = ShareOnDark(index);
  // A thin line leaves the letters above it readable.
  constexpr int kLeastShare = 30;
  if (share.OnDark * kLeastShare <= share.Dots) return;
  const bool canBePicture =
      IsKnown(FHelper, *object.Shape) && !dynamic_cast<const TzelBarcode*>(object.Shape);
  const auto changes = [&](const TPaintedObject& other) {
    return other.Box.Intersects(object.Box) && CanChange(FHelper, *other.Shape);
  };
  const bool isLightForGood =
      share.OnDark == share.Dots && FHelper.CompleteQDef() &&
      !(canBePicture && std::ranges::any_of(std::span(FObjects).first(index + 1), changes));
  if (isLightForGood) {
    FHelper.LightObjects.insert(object.Shape);
  } else if (canBePicture) {
    std::vector<TZWDeShapeBase*>& ground = FHelper.DarkGrounds[object.Shape];
    for (const TPaintedObject& other : std::span(FObjects).first(index))
      ground.push_back(other.Shape);
    FHelper.CoveredObjects.try_emplace(object.Shape);
  } else {
    return;
  }
  object.Ink.reset();
}

TCoverFinder::TShare TCoverFinder::ShareOnDark(size_t index) const {
  const TPaintedObject& object = FObjects[index];
  std::vector<TZWDeShapeBase*> below;
  for (const TPaintedObject& other : std::span(FObjects).first(index))
    if (other.Box.Intersects(object.Box)) below.push_back(other.Shape);
  const TRectF part = object.Box.Intersected(FLabel);
  if (below.empty() || part.IsEmpty()) return {};
  const QImage ground = PaintPart(FHelper, part, below, Qt::white);
  const QImage dots = PaintPart(FHelper, part, std::array{object.Shape}, Qt::white);
  TShare share;
  for (int y = 0; y < dots.height(); ++y) {
    for (int x = 0; x < dots.width(); ++x) {
      if (dots.pixel(x, y) == kWhite) continue;
      ++share.Dots;
      if (IsDark(ground.pixel(x, y))) ++share.OnDark;
    }
  }
  return share;
}

void TCoverFinder::FindCoversOf(size_t index) {
  const TPaintedObject& object = FObjects[index];
  if (FHelper.LightObjects.contains(object.Shape)) return;
  // What has covered the object once remains in its list, so that the picture changes when the
  // cover shrinks.
  const std::span<TZWDeShapeBase* const> known = FHelper.CoversOf(*object.Shape);
  std::vector<TZWDeShapeBase*> shapes;
  TCovers covers;
  for (size_t i = index + 1; i < FObjects.size(); ++i) {
    const TPaintedObject& cover = FObjects[i];
    if (std::ranges::find(known, cover.Shape) != known.end()) {
      shapes.push_back(cover.Shape);
    } else if (!MayHide(cover, object)) {
      continue;
    } else if (IsKnown(FHelper, *cover.Shape)) {
      shapes.push_back(cover.Shape);
      covers.push_back(&cover);
    } else if (HideDots({&cover}, object)) {
      Report(N_("'%s' cannot cover what lies below it, because only the printer knows its "
                "content."),
             *cover.Shape);
    }
  }
  if (covers.empty() || !HideDots(covers, object)) return;
  if (!IsKnown(FHelper, *object.Shape)) {
    return Report(N_("'%s' is printed whole, although something covers it, because only the "
                     "printer knows its content."),
                  *object.Shape);
  }
  FHelper.CoveredObjects[object.Shape] = std::move(shapes);
  for (const TPaintedObject* const cover : covers) {
    if (FHelper.Origins.Has(*cover->Shape, TOrigin::Counter))
      FHelper.CountByComputer(*cover->Shape);
  }
}

// Reports a message. Each object is reported only once.
void TCoverFinder::Report(const char* message, const TZWDeShapeBase& shape) {
  if (FReported.insert(&shape).second) FHelper.AddMessage(message, shape.Name());
}

bool TCoverFinder::MayHide(const TPaintedObject& cover, const TPaintedObject& object) const {
  if (!cover.Box.Intersects(object.Box)) return false;
  if (!cover.Ink) return true;
  if (!FHelper.ColorPrinter || cover.Ink == object.Ink) return false;
  // Black remains readable on any other ink, so this does not justify a new picture for each label.
  return cover.Ink != clBlack || !CanChange(FHelper, *cover.Shape);
}

// Returns whether dots of the object are hidden by another ink, or could be on another label.
bool TCoverFinder::HideDots(const TCovers& covers, const TPaintedObject& object) const {
  std::vector<TZWDeShapeBase*> fixed;
  TRectF box;
  for (const TPaintedObject* const cover : covers) {
    if (CanChange(FHelper, *cover->Shape)) {
      // On another label, the covering object may fill its whole box.
      if (HasHiddenDots(object, cover->Box, {}, Qt::white)) return true;
    } else {
      fixed.push_back(cover->Shape);
      box = fixed.size() == 1 ? cover->Box : TRectF(box.United(cover->Box));
    }
  }
  return !fixed.empty() && HasHiddenDots(object, box, fixed, Qt::transparent);
}

bool TCoverFinder::HasHiddenDots(const TPaintedObject& object, const TRectF& box,
                                 std::span<TZWDeShapeBase* const> covers, QColor ground) const {
  const TRectF part = box.Intersected(object.Box).Intersected(FLabel);
  if (part.IsEmpty()) return false;
  const QImage above = PaintPart(FHelper, part, covers, ground);
  const QImage below = PaintPart(FHelper, part, std::array{object.Shape}, Qt::white);
  return FindHiddenDots(below, above, FHelper.ColorPrinter, [](int, int) { return true; });
}

}  // namespace orv
