// The kinds of action that shapes report to their owners, and the list of those in a batch.
#pragma once

#include <QString>
#include <vector>

#include "orvdrawengr_export.h"

namespace orv {

enum class TZWDeAction : uint8_t {
  zwacChanging,
  zwacChangingBrush,
  zwacChangingPen,
  zwacChangingFont,
  zwacChangingPicture,
  zwacChangingGradient,
  zwacSizing,
  zwacClearing,
  zwacInserting,
  zwacInserted,
  zwacRemoving,
  zwacRemoved,
  zwacGrouping,
  zwacPacking,
  zwacGrouped,
  zwacPacked,
  zwacUngrouping,
  zwacUnpacking,
  zwacSendingBack,
  zwacSendingBackward,
  zwacBringingFront,
  zwacBringingForward,
  zwacReorderingShape,
  zwacReorderedShape,
  zwacChangingFormula,
  zwacChangingVariables
};

struct TZWDeActionListRec {
  TZWDeAction Action;
  QString PropName;

  bool operator==(const TZWDeActionListRec&) const = default;
};

// The distinct actions since the last outermost BeginUpdate of a shape.
class ORVDRAWENGR_EXPORT TZWDeActionList {
 public:
  void Add(TZWDeAction action, const QString& propName);
  void Clear() { FRecords.clear(); }

  bool HaveAction(TZWDeAction action) const;
  // Compares the names case-sensitively.
  bool HavePropName(const QString& propName) const;

 private:
  std::vector<TZWDeActionListRec> FRecords;
};

}  // namespace orv
