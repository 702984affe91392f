// The window "Datasource configuration", with a page for each type of connection. It does not
// change the document. The user's changes are in its drafts.
#pragma once

#include <array>

#include "packages/framework/forms/ok_cancel_form.h"
#include "plugins/tools/data_source_wizard/connection_page.h"

class QStackedWidget;
class QTreeWidget;

namespace orv::dbwizard {

class TfrmDataSourceWizard : public TzelOKCancelForm {
 public:
  TfrmDataSourceWizard(QWidget* parent, TzelObjectsDB& label, const bool& appIsShuttingDown);

  // The edited connections, in the order of their kinds.
  std::vector<TConnectionDraft> Drafts() const;

  void done(int result) override;

 private:
  TConnectionPage& Page(TConnectionKind kind) const { return *FPages[static_cast<size_t>(kind)]; }
  void AddPage(TConnectionKind kind, const char* caption, const char* contents,
               TzelObjectsDB& label);
  void OpenFirstUsedPage();
  bool LacksDatasource() const;

  const bool& FAppIsShuttingDown;
  QTreeWidget* FList;
  QStackedWidget* FStack;
  std::array<TConnectionPage*, 4> FPages{};
};

}  // namespace orv::dbwizard
