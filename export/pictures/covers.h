// What lies under white or under another ink on the label. A printer adds up all that it is told to
// draw, so these dots have to be left out of what it is told.
#pragma once

#include <optional>

#include "drawing/geometry/rects.h"
#include "export/run/helper.h"

namespace orv {

// Finds the helper's CoveredObjects. For one run.
class TCoverFinder {
 public:
  explicit TCoverFinder(TQLHelper& helper);

  // For the complete definition: `painted` are the objects that are printed, in the order in which
  // the label shows them one over the other.
  void Find(const std::vector<TZWDeShapeBase*>& painted);
  // For later elements: adds those that new data has brought under others.
  void FindFurther();

 private:
  struct TPaintedObject {
    TZWDeShapeBase* Shape = nullptr;
    std::optional<TColor> Ink = {};  // its only one
    TRectF Box = {};                 // in internal units
    QString Text = {};               // with which it was measured
  };
  using TCovers = std::vector<const TPaintedObject*>;

  void Measure(TPaintedObject& object) const;
  void FindLightObjects();
  bool LiesOnDark(size_t index) const;
  void FindCoversOf(size_t index);
  void Report(const char* message, const TZWDeShapeBase& shape);
  bool MayHide(const TPaintedObject& cover, const TPaintedObject& object) const;
  bool HideDots(const TCovers& covers, const TPaintedObject& object) const;
  bool HasHiddenDots(const TPaintedObject& object, const TRectF& box,
                     std::span<TZWDeShapeBase* const> covers, QColor ground) const;

  TQLHelper& FHelper;
  const TRectF FLabel;
  // Empty for most labels, which hold nothing that could hide anything.
  std::vector<TPaintedObject> FObjects;
  std::unordered_set<const TZWDeShapeBase*> FReported;
};

}  // namespace orv
