// The margins of a label, and the arrangement of several labels on a page. Lengths are in
// millimetres.
#pragma once

#include <functional>

#include "model/base/model_item.h"

namespace orv {

class TzelLayoutProperties;

// The label's margins. A change is reported as a change of the owner.
class ZELOBJECTSDB_EXPORT TzelMargins : public TzelBaseOwner<> {
 public:
  using TzelBaseOwner::TzelBaseOwner;

  double Left() const { return FLeft; }
  void SetLeft(double value) { Set(FLeft, value); }
  double Top() const { return FTop; }
  void SetTop(double value) { Set(FTop, value); }

  // Copies the values without reporting a change.
  void Assign(const TzelMargins& source);
  void DoChanged() override;
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;

 private:
  static void Fields(auto& self, auto field);

  double FLeft = 0;
  double FTop = 0;
};

// The rows and columns of labels. A change is only reported to OnPropertyChanged.
class ZELOBJECTSDB_EXPORT TzelLayoutGrid : public TzelBaseOwner<TzelLayoutProperties> {
 public:
  using TzelBaseOwner::TzelBaseOwner;

  int Rows() const { return FRows; }
  void SetRows(int value);
  int Columns() const { return FColumns; }
  void SetColumns(int value);
  double ColumnsGap() const { return FColumnsGap; }
  // Also changes the width of the page, so that the label and this gap fit.
  void SetColumnsGap(double value);

  // Copies the values without reporting a change.
  void Assign(const TzelLayoutGrid& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;

  std::function<void(TzelLayoutGrid& sender)> OnPropertyChanged;

 private:
  static void Fields(auto& self, auto field);
  void PropertyChanged();

  int FRows = 1;
  int FColumns = 1;
  double FColumnsGap = 0;
};

}  // namespace orv
