// The entry point of the resource library, which shows a property sheet and all that opens from it.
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
  std::vector<SheetPage> Pages;  // it opens on the first
};

inline constexpr int kNoWindows = -1;

// Answers kOk or kCancel; kNoWindows in a program or on a thread that cannot show windows.
using RunSheetFunction = int (*)(const Sheet* sheet);
inline constexpr char kRunSheetEntryPoint[] = "RunSheet";

}  // namespace thermui
