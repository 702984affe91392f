// The driver of the installed printers, on which labels are painted.
#pragma once

#include "packages/framework/plugins/output_plugins.h"

namespace orv {

class TzelWinPrintDriver : public TzelDriverPluginBaseClass {
  Q_OBJECT

 public:
  TzelWinPrintDriver();

  void RegisterServices() override;
  void UnRegisterServices() override;

  QString GetDeviceClassName() const override;
  // If the printer fails, the error message is stored in the request. Exceptions of the document
  // are passed on.
  int TranslateDocument(TzelDocument* document, TzelCustomDevice& device, TzelPrintQty& qty,
                        const TzelTranslateDocumentCallbackProc& callback) override;
};

}  // namespace orv
