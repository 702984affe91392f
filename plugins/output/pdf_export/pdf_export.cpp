#include "plugins/output/pdf_export/pdf_export.h"

#include <QVBoxLayout>

#include "base/safe_file.h"
#include "common/files/host_path.h"
#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "packages/framework/binder/form_group.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/interfaces/services.h"
#include "packages/framework/printing/print_check.h"
#include "plugins/output/pdf_export/label_page.h"
#include "plugins/output/shared/alerts.h"

namespace orv {

TzelPdfExport::TzelPdfExport()
    : TzelExportFilterPluginBaseClass({.ID = "orv.zelwerk.PdfExport",
                                       .Name = "PdfExport",
                                       .GUID = "{8D27C527-816E-40EF-9D07-C18DC4A4DBF6}",
                                       .Description = N_("PDF Export Filter")}) {}

void TzelPdfExport::RegisterServices() {
  Service<IZelExportFilterServices>()->RegisterExportFilter(
      *this, {QLatin1String(N_("PDF file (*.pdf)|*.pdf"))});
}

void TzelPdfExport::UnRegisterServices() {
  Service<IZelExportFilterServices>()->UnRegisterExportPlugin(*this);
}

void TzelPdfExport::CreateOptionsTab(QWidget& sheet, bool& /*noOptions*/) {
  FSheet = &sheet;
  sheet.setObjectName(QStringLiteral("PDFOptions"));
  sheet.setWindowTitle(QStringLiteral("PDF"));
  FBinder = {};
  FBinder.Add(
      AddFormGroup(*new QVBoxLayout(&sheet)),
      {{N_("Page size"), controls::Choice({N_("Layout Size"), "A4", "A3"}), &TPdfOptions::Page},
       {N_("Background color"), controls::Color(), &TPdfOptions::BrushColor},
       {N_("Quality"), controls::Choice({N_("Highest"), N_("Standard"), N_("Low")}),
        &TPdfOptions::Quality},
       {N_("Include background picture"), controls::Check(), &TPdfOptions::PrintBackground}});
  TPdfOptions shown = FOptions;
  shown.PrintBackground = true;  // always switched on when the dialog opens
  FBinder.Load(shown);
}

void TzelPdfExport::OnCloseDialog(QWidget* /*sheet*/) {
  if (FSheet) FBinder.StoreAll(FOptions);
}

bool TzelPdfExport::ExportFile(TzelDocument& document, const QString& fileName) {
  // The faults are searched before the label is painted, because the check also loads pictures
  // whose files were missing and are available again.
  const TPrintFaults faults = TPrintCheck(document.ObjectsDB()).FindFaults();
  try {
    const auto write = std::bind_front(base::WriteFileSafely, HostPath(fileName),
                                       LabelAsPdf(document.ObjectsDB(), FOptions).toStdString());
    AwaitWorker(kWritingFile, write).get();
  } catch (const std::exception& failure) {
    constexpr int kErrorNumber = 10;
    const QString reason = QString::fromUtf8(failure.what());
    if (HostApp()) HostApp()->LogNumber(this, reason, kErrorNumber);
    ShowWarning(*this, Tr("%1 cannot be written: %2").arg(fileName, reason));
    return false;
  }
  // The file is written in spite of these faults, because the proof of a new label may contain
  // prompts without an answer.
  if (!faults.All().empty()) ShowWarning(*this, faults.Text());
  return true;
}

}  // namespace orv
