// The page of a document as published properties, which its own class does not have.
#pragma once

#include "drawing/properties/published_property.h"

namespace orv {

class TzelLayoutProperties;

// The layout itself, or one of its parts. The layout has to outlive it.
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
