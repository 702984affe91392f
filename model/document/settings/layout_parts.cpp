#include "model/document/settings/layout_parts.h"

#include "model/base/stored_fields.h"
#include "model/document/settings/layout_properties.h"

namespace orv {

void TzelMargins::Fields(auto& self, auto field) {
  field("MarginsX", self.FLeft);
  field("MarginsY", self.FTop);
}

void TzelMargins::Assign(const TzelMargins& source) {
  FLeft = source.FLeft;
  FTop = source.FTop;
}

void TzelMargins::DoChanged() {
  if (Owner()) Owner()->DoChanged();
}

void TzelMargins::LoadFromXML(pugi::xml_node node) {
  TzelBase::LoadFromXML(node);
  Fields(*this, xml::TReader{node});
}

void TzelMargins::SaveToXML(pugi::xml_node node) const {
  TzelBase::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
}

void TzelLayoutGrid::Fields(auto& self, auto field) {
  field("Rows", self.FRows);
  field("Columns", self.FColumns);
  field("ColumnsGap", self.FColumnsGap);
}

void TzelLayoutGrid::PropertyChanged() {
  if (OnPropertyChanged) OnPropertyChanged(*this);
}

void TzelLayoutGrid::SetRows(int value) {
  if (std::exchange(FRows, value) != value) PropertyChanged();
}

void TzelLayoutGrid::SetColumns(int value) {
  if (std::exchange(FColumns, value) != value) PropertyChanged();
}

void TzelLayoutGrid::SetColumnsGap(double value) {
  if (std::exchange(FColumnsGap, value) == value) return;
  if (Owner()) Owner()->FValues.PageWidth = value + Owner()->Width();
  PropertyChanged();
}

void TzelLayoutGrid::Assign(const TzelLayoutGrid& source) {
  FRows = source.FRows;
  FColumns = source.FColumns;
  FColumnsGap = source.FColumnsGap;
}

void TzelLayoutGrid::LoadFromXML(pugi::xml_node node) {
  TzelBase::LoadFromXML(node);
  Fields(*this, xml::TReader{node});
}

void TzelLayoutGrid::SaveToXML(pugi::xml_node node) const {
  TzelBase::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
}

}  // namespace orv
