// Finds objects that are covered by white or by another ink. A printer prints all inks on top of
// each other, so the hidden dots must not be sent.
#pragma once

#include <optional>

#include "drawing/geometry/rects.h"
#include "export/run/helper.h"

namespace orv {

// Fills the helper's CoveredObjects, LightObjects and DarkGrounds. Each run needs a new finder.
class TCoverFinder {
 public:
  explicit TCoverFinder(TQLHelper& helper);

  // Must be called for the first element, and again if texts grow before it is written. `painted`
  // contains the printed objects, beginning with the lowest one.
  void Find(const std::vector<TZWDeShapeBase*>& painted);
  // Must be called for each further element. Adds the objects that are covered because of new data.
  void FindFurther();

 private:
  struct TPaintedObject {
    TZWDeShapeBase* Shape = nullptr;
    std::optional<TColor> Ink = {};  // set if the object has only one ink
    TRectF Box = {};                 // in internal units
    QString Texts = {};              // texts for which the box was calculated
  };
  // How many dots an object has, and how many of them lie on a dark ground.
  struct TShare {
    int Dots = 0;
    int OnDark = 0;
  };
  using TCovers = std::vector<const TPaintedObject*>;

  void Measure(TPaintedObject& object) const;
  void FindGroundOf(size_t index);
  TShare ShareOnDark(size_t index) const;
  void FindCoversOf(size_t index);
  void Report(const char* message, const TZWDeShapeBase& shape);
  bool MayHide(const TPaintedObject& cover, const TPaintedObject& object) const;
  bool HideDots(const TCovers& covers, const TPaintedObject& object) const;
  bool HasHiddenDots(const TPaintedObject& object, const TRectF& box,
                     std::span<TZWDeShapeBase* const> covers, QColor ground) const;

  TQLHelper& FHelper;
  const TRectF FLabel;
  // Empty for most labels, because they have no objects that could cover others.
  std::vector<TPaintedObject> FObjects;
  std::unordered_set<const TZWDeShapeBase*> FReported;
};

}  // namespace orv
