// The properties dialog itself: its pages, their effects on each other, and the OK button. Other
// code opens it with the function in show_shape_dialog.h.
#pragma once

#include "plugins/designer/base/base_dialog.h"
#include "plugins/designer/properties/page/page_choice.h"
#include "plugins/designer/properties/page/property_page.h"

class QTabWidget;
class QTextBrowser;

namespace orv {

class TfrmShapePropDlg : public TfrmBaseDialog {
 public:
  explicit TfrmShapePropDlg(QWidget* parent);

  // `only` hides all pages but one, and then OK writes nothing.
  TModalResult Edit(TEditSession& session, TSDPageSelect page, bool forcePage,
                    std::optional<TDialogPage> only = {});

  // The fields of all open pages.
  std::vector<TFormField*> Fields() const;

 protected:
  bool OnOKButtonClick() override;
  void hideEvent(QHideEvent* event) override;
  void resizeEvent(QResizeEvent* event) override;

 private:
  void AddPages();
  void AddHelp(QBoxLayout& row);
  TPropertyPage& Page(TDialogPage page) const;
  std::vector<TPropertyPage*> OpenPages() const;
  void ShowPages(TSDPageSelect page, bool forcePage, std::optional<TDialogPage> only);
  void ShowHelp();
  void RemoveLink();
  void Store();

  QTabWidget* FTabs;
  QTextBrowser* FHelp;
  // The tabs and the pages inside them, in the order in which they store.
  std::vector<TPropertyPage*> FPages;
  std::optional<QPoint> FPlace;
  TDialogPage FLastPage = TDialogPage::General;
  TEditSession* FSession = nullptr;
  bool FStores = true;
};

}  // namespace orv
