// The file type "PDF" of the Save dialog. Its options last until the program ends.
#pragma once

#include "packages/framework/binder/binder.h"
#include "packages/framework/plugins/filter_plugins.h"
#include "plugins/output/pdf_export/pdf_options.h"

namespace orv {

class TzelPdfExport : public TzelExportFilterPluginBaseClass {
  Q_OBJECT

 public:
  TzelPdfExport();

  void RegisterServices() override;
  void UnRegisterServices() override;

  bool HasOptions() const override { return true; }
  void CreateOptionsTab(QWidget& sheet, bool& noOptions) override;
  void OnCloseDialog(QWidget* sheet) override;
  // If the export fails, an existing file with that name stays unchanged, and the user sees a
  // message.
  bool ExportFile(TzelDocument& document, const QString& fileName) override;

 private:
  TPdfOptions FOptions;
  // The fields of the binder are destroyed together with this sheet.
  QPointer<QWidget> FSheet;
  TBinder<TPdfOptions> FBinder;
};

}  // namespace orv
