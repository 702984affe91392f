#include "host/print_dialogs/db_print_dialog.h"

#include <QApplication>
#include <QVBoxLayout>

#include "base/scope_guard.h"
#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "host/controls/kept_dialog.h"
#include "host/print_dialogs/record_grid/record_grid.h"
#include "host/settings/host_settings.h"
#include "model/document/datasources/connections.h"
#include "model/objects/sources/record_texts.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/forms/ok_cancel_form.h"

namespace orv {
namespace {

void Refresh(TzelDatasource& source, TzelObjectsDB& label) try {
  ReadAgain(source, label);
} catch (const EDataSetError&) {
  // Over ODBC, a lost connection makes the first query fail, and the next one connects anew.
  ReadAgain(source, label);
}

class TfrmDBPrint : public TzelOKCancelForm {
 public:
  TfrmDBPrint(const char* name, const char* caption, bool hasSelection, QWidget& owner,
              THostSettings& settings)
      : TzelOKCancelForm(name, caption, &owner), FGrid(new TRecordGrid(hasSelection)) {
    GetjvFormStorage().AppStorage = &settings.Ini();
    Content().addWidget(FGrid);
    resize(1040, 480);
  }

  // Shows the document's records until the window closes.
  void Bind(TzelDocument& document, TzelPrintQty* qty) {
    Unbind();
    QGuiApplication::setOverrideCursor(Qt::WaitCursor);
    const base::ScopeGuard restoreCursor(&QGuiApplication::restoreOverrideCursor);
    FDocument = &document;
    FQty = qty;
    connect(&document, &QObject::destroyed, this, &QDialog::reject);
    FGrid->LoadSettings(GetjvFormStorage());
    if (TzelDatasource* const source = ActiveDatasource()) {
      FDatasourceID = source->ID();
      FGrid->ReadAgain = [=, &document] { Refresh(*source, document.ObjectsDB()); };
      FGrid->Bind(&source->Dataset(),
                  {source->DBConnection().QtyFieldName(), qty ? qty->Quantity : 1},
                  source->DataGridConfig);
    }
    FGrid->setFocus();
  }

  void done(int result) override {
    if (result == Accepted && FQty) FGrid->WriteSelection(*FQty);
    Unbind();
    FGrid->SaveSettings(GetjvFormStorage());
    TzelOKCancelForm::done(result);
  }

 private:
  TzelDatasource* ActiveDatasource() const {
    return FDocument ? FDocument->ObjectsDB().GetDBConnections().GetActiveDatasource() : nullptr;
  }

  void Unbind() {
    TzelDatasource* const source = ActiveDatasource();
    if (source && source->ID() == FDatasourceID) source->DataGridConfig = FGrid->Layout();
    FGrid->Bind(nullptr, {}, {});
    if (FDocument) FDocument->disconnect(this);
    FDocument = nullptr;
    FQty = nullptr;
  }

  TRecordGrid* FGrid;
  QPointer<TzelDocument> FDocument;
  uint32_t FDatasourceID = 0;
  TzelPrintQty* FQty = nullptr;
};

struct TSelectionForm : TfrmDBPrint {
  TSelectionForm(QWidget& owner, THostSettings& settings)
      : TfrmDBPrint("frmDBPrint", N_("Database print"), true, owner, settings) {}
};

struct TResultForm : TfrmDBPrint {
  TResultForm(QWidget& owner, THostSettings& settings)
      : TfrmDBPrint("frmDBPrintResult", N_("Query result"), false, owner, settings) {}
};

}  // namespace

TModalResult ShowDBPrintDialog(QWidget& owner, THostSettings& settings, TzelDocument& document,
                               TzelPrintQty& qty) {
  auto& form = KeptDialog<TSelectionForm>(owner, settings);
  if (form.isVisible()) return TModalResult::mrClose;
  form.Bind(document, &qty);
  return form.ShowModal();
}

void ShowDBPrintDialogResults(QWidget& owner, THostSettings& settings, TzelDocument& document) {
  // If a modal dialog is open, it becomes the parent. Another window would be blocked by that
  // dialog.
  QWidget* const modal = QApplication::activeModalWidget();
  auto& form = KeptDialog<TResultForm>(modal ? *modal : owner, settings);
  form.Bind(document, nullptr);
  form.show();
  form.raise();
}

}  // namespace orv
