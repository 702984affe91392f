// Base class of the pages with a list of the printer's stocks or fonts and the buttons New, Change
// and Delete.
#pragma once

#include "driver/ui/frame/page.h"

namespace thermui {

class ListPage : public Page {
 protected:
  using Page::Page;

  static constexpr int kNewItem = -1;

  void Init() override;
  void OnCommand(int control, Notification notification) override;

  // Returns the index of the selected item, or -1 when nothing is selected.
  int Current() const { return SelectedItemData(Controls(), kList, -1); }

  virtual int Count() const = 0;
  virtual std::u16string NameOf(int index) const = 0;
  virtual std::u16string DescriptionOf(int index) const { return NameOf(index); }
  virtual bool CanChange(int /*index*/) const { return true; }
  virtual bool OpensOnDoubleClick(int /*index*/) const { return true; }
  // Shows the dialog that changes the item at `index` or, for kNewItem, adds one. Returns false
  // when the user cancels it.
  virtual bool Define(int index) = 0;
  virtual void Remove(int index) = 0;

 private:
  static constexpr int kList = 105;

  void Fill(int selected);
  void ShowSelection();
  void DefineAndShow(int index);

  bool FMayChange = false;
};

}  // namespace thermui
