// The driver of the directly driven printers. It translates a document with the export, and sends
// the result to the spooler, a memory card, a file or a database.
#pragma once

#include "packages/framework/plugins/output_plugins.h"

namespace orv {

class TQuillanExport;

// The result of TranslateDocument when the folders of a memory card cannot be created.
inline constexpr int kCardNotPrepared = 9;

class TzelQuillanDriver : public TzelDriverPluginBaseClass {
  Q_OBJECT

 public:
  TzelQuillanDriver();

  void RegisterServices() override;
  void UnRegisterServices() override;
  void Init(IZelHostAppInterface& hostApp) override;

  QString GetDeviceClassName() const override;
  // Does not throw. After a failure, the request contains the error message.
  int TranslateDocument(TzelDocument* document, TzelCustomDevice& device, TzelPrintQty& qty,
                        const TzelTranslateDocumentCallbackProc& callback) override;

 private:
  int Deliver(TzelDocument& document, TzelCustomDevice& device, TzelPrintQty& qty,
              const TzelTranslateDocumentCallbackProc& callback);
  int Translate(TzelQuillanDriverStream& stream, TzelPrintQty& qty,
                const TzelTranslateDocumentCallbackProc& callback);
  int Spool(std::unique_ptr<TzelQuillanDriverStream> stream);
  // The result of `step`, or `failure` when it throws.
  int Guarded(TzelPrintQty& qty, int failure, const std::function<int()>& step);

  bool FMergeGraphics = false;
  bool FGenerateReset = false;
};

}  // namespace orv
