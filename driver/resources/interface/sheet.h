// The entry point of the resource library. It shows a property sheet and the windows that open from
// it.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "driver/resources/interface/window.h"

namespace thermui {

struct SheetPage {
  int Template = 0;  // a page whose template is missing is left out
  // Called when the page is first shown.
  std::function<std::unique_ptr<WindowHandler>()> Make;
};

struct Sheet {
  void* Parent = nullptr;  // a QWidget
  std::u16string PrinterName;
  int Language = 1;
  bool HasHelp = false;
  std::vector<SheetPage> Pages;  // the sheet opens on the first page
};

inline constexpr int kNoWindows = -1;

// Shows the sheet. Returns kOk or kCancel, or kNoWindows when the program or the thread cannot show
// windows.
using RunSheetFunction = int (*)(const Sheet* sheet);
inline constexpr char kRunSheetEntryPoint[] = "RunSheet";

}  // namespace thermui
