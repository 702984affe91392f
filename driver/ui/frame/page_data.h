// The data that the pages and dialogs of one sheet share. It lives as long as the sheet and is used
// on the sheet's thread only.
#pragma once

#include <functional>
#include <map>
#include <memory>

#include "driver/modeldb/devmode/device_params.h"
#include "driver/resources/interface/window.h"
#include "driver/ui/printer/model_loading.h"

namespace thermui {

class Page;

// The template numbers of pages that other pages refer to. Advanced Setup has the family as its
// number.
inline constexpr int kOptionsPage = 100;
inline constexpr int kPrinterMemoryPage = 107;
inline constexpr int kBarcodeFontsPage = 108;
inline constexpr int kLanguagePage = 113;
inline constexpr int kStocksPage = 114;
inline constexpr int kInternationalPage = 131;
inline constexpr int kCustomCommandsPage = 142;

// Commands that pages send each other, beside kApplyCommand.
inline constexpr int kUnitChanging = 1000;  // store the lengths in the old unit
inline constexpr int kUnitChanged = 1001;   // show all lengths in the new unit
inline constexpr int kClampHeight = 1003;   // Options: the longest label may have become shorter
inline constexpr int kReloadCommand = 1004;
inline constexpr int kStocksChanged = 1005;  // Options: list the stocks again

struct PageData {
  platform::Handle Printer = nullptr;
  std::u16string PrinterName;
  std::unique_ptr<PrinterModel> Model;  // never null; its stocks are the list that the pages edit
  DriverDevMode DevMode{};              // the copy that the pages edit
  bool IsDeviceSheet = false;

  int StockIndex = 0;  // the chosen stock's position among all stocks; 0: a user-defined size
  bool StocksModified = false;  // whether the stocks differ from those that the printer has stored

  std::map<int, Page*> OpenPages;  // key: template number; includes dialogs
  // Makes one of the sheet's pages, so that another page can show it as a dialog. Returns null for
  // an unknown template.
  std::function<std::unique_ptr<Page>(int templateNumber)> MakePage;

  int32_t Param(int number) const { return GetDevModeParam(DevMode, number); }
  void SetParam(int number, int32_t value) { SetDevModeParam(DevMode, number, value); }
  int32_t Capability(int number) const { return GetModelCapability(Model.get(), number); }
  int Family() const { return Capability("AdvancedDlg"_param); }
  // Returns true for the DEVMODE of every label program. IsPrivateMode is true only for those of
  // newer label programs.
  bool IsLabelProgram() const { return DevMode.Private.TrailerVersion != 0; }

  // Returns the window of an open page, or null. Send() does nothing when the page is not open.
  Window* WindowOf(int templateNumber) const;
  void Send(int templateNumber, int command) const;
};

}  // namespace thermui
