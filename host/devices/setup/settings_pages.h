// The pages "Printing", "Machine" and "Image output" of the printer settings. Settings that the
// printer's model does not support are disabled.
#pragma once

#include <QTabWidget>

#include "model/devices/printer/direct_printer.h"
#include "packages/framework/binder/binder.h"

class QVBoxLayout;

namespace orv {

class TSettingsPages : public QTabWidget {
 public:
  // `printer` must outlive the pages.
  TSettingsPages(TzelDirectPrinterDevice& printer, bool isDocumentPrinter);

  void Store();

 private:
  struct TSwitch {
    const char* Caption;
    TBinder<TzelDirectPrinterDevice>::TAccess Access;
    bool IsAvailable = true;
    const char* Hint = "";
  };

  void AddPrintingPage();
  void AddPrintModes(QBoxLayout& column);
  void AddMachinePage(bool isDocumentPrinter);
  void AddBackfeed(QBoxLayout& column);
  void AddTwoHeads(QBoxLayout& column);
  void AddImagePage();
  void AddSwitches(QFormLayout& form, std::initializer_list<TSwitch> switches);
  TControlMaker SpeedControl() const;

  TzelDirectPrinterDevice& FPrinter;
  TBinder<TzelDirectPrinterDevice> FBinder;
};

}  // namespace orv
