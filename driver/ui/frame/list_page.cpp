#include "driver/ui/frame/list_page.h"

#include <algorithm>

#include "driver/ui/printer/printer_values.h"

namespace thermui {
namespace {

constexpr int kNew = 101, kDelete = 103, kChange = 104;
constexpr int kItemText = 111, kPageText = 112;

}  // namespace

void ListPage::Init() {
  FMayChange = CanChangePrinterData(Data().Printer);
  if (!FMayChange)
    Controls().SetText(
        kPageText,
        Translate(
            "You don't have permissions to create, change or delete these printer properties."));
  Fill(0);
}

void ListPage::OnCommand(int control, Notification notification) {
  const int current = Current();
  if (control == kList) ShowSelection();
  const bool opens = control == kList && notification == Notification::DoubleClicked &&
                     Controls().IsEnabled(kChange) && OpensOnDoubleClick(current);
  if (control == kNew) DefineAndShow(kNewItem);
  if (current < 0) return;
  if (control == kChange || opens) DefineAndShow(current);
  if (control == kDelete) {
    Remove(current);
    Fill(current);
  }
}

void ListPage::DefineAndShow(int index) {
  if (Define(index)) Fill(index == kNewItem ? Count() - 1 : index);
}

void ListPage::Fill(int selected) {
  Controls().ClearItems(kList);
  for (int index = 0; index < Count(); ++index) Controls().AddItem(kList, NameOf(index), index);
  SelectItemData(Controls(), kList, std::min(selected, Count() - 1));
  ShowSelection();
}

void ListPage::ShowSelection() {
  const int current = Current();
  Controls().SetText(kItemText, current < 0 ? u"" : DescriptionOf(current));
  Controls().Enable(kNew, FMayChange);
  Controls().Enable(kChange, FMayChange && current >= 0 && CanChange(current));
  Controls().Enable(kDelete, FMayChange && current >= 0);
}

}  // namespace thermui
