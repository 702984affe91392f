// Publishes the page settings of a document as properties, because their own class does not publish
// any.
#pragma once

#include "drawing/properties/published_property.h"

namespace orv {

class TzelLayoutProperties;

// The layout itself, or one of its parts. The layout must outlive this object.
class TLayoutPart : public TPublisher {
 public:
  TLayoutPart(TzelLayoutProperties& layout, const TPropertyTable& table)
      : FLayout(layout), FTable(table) {}

  TzelLayoutProperties& Layout() const { return FLayout; }
  const TPropertyTable& Published() const override { return FTable; }

 private:
  TzelLayoutProperties& FLayout;
  const TPropertyTable& FTable;
};

class TLayoutPublisher : public TLayoutPart {
 public:
  explicit TLayoutPublisher(TzelLayoutProperties& layout);

  TLayoutPart& Margins() { return FMargins; }
  TLayoutPart& LayoutGrid() { return FLayoutGrid; }

 private:
  TLayoutPart FMargins;
  TLayoutPart FLayoutGrid;
};

}  // namespace orv
