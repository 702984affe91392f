#include "plugins/designer/properties/shape_dialog.h"

#include <QBoxLayout>
#include <QDialogButtonBox>
#include <QPushButton>
#include <QScreen>
#include <QStackedWidget>
#include <QTabWidget>
#include <QTextBrowser>

#include "base/scope_guard.h"
#include "drawing/editor/editor.h"
#include "drawing/shapes/shape_guards.h"
#include "packages/framework/binder/toggles.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/fields/buttons.h"
#include "plugins/designer/fields/mnemonics.h"
#include "plugins/designer/properties/page/tabs.h"

namespace orv {

using namespace Qt::StringLiterals;

TfrmShapePropDlg::TfrmShapePropDlg(QWidget* parent)
    : TfrmBaseDialog("frmShapePropDlg", N_("Shape properties dialog"), parent),
      FTabs(new QTabWidget),
      FHelp(new QTextBrowser) {
  auto* const row = new QHBoxLayout;
  Content().addLayout(row);
  row->addWidget(FTabs, 1);
  FTabs->setObjectName("PgControl1");
  FTabs->setUsesScrollButtons(false);
  FTabs->setMinimumSize(fontMetrics().averageCharWidth() * 108, fontMetrics().height() * 22);
  AddPages();
  AddHelp(*row);
  if (parentWidget()) TakeShortcuts(*this, *parentWidget());
  UseFixedSize();
}

void TfrmShapePropDlg::AddHelp(QBoxLayout& row) {
  static const QString kVisibleKey = u"HelpVisible"_s;
  FHelp->setFixedWidth(fontMetrics().averageCharWidth() * 36);
  FHelp->setFocusPolicy(Qt::ClickFocus);
  row.addWidget(FHelp);
  QPushButton* const button = MakePushButton(N_("Help"), N_("Show / hide help"), [this] {
    FHelp->setVisible(FHelp->isHidden());
    GetjvFormStorage().WriteBool(kVisibleKey, !FHelp->isHidden());
    ShowHelp();
  });
  button->setIcon(Icon("help-contents"));
  button->setCheckable(true);
  button->setChecked(GetjvFormStorage().ReadBool(kVisibleKey, false));
  FHelp->setVisible(button->isChecked());
  Buttons().addButton(button, QDialogButtonBox::HelpRole);
  connect(FTabs, &QTabWidget::currentChanged, this, &TfrmShapePropDlg::ShowHelp);
  for (TPropertyPage* const page : FPages) page->OnHelpChange = [this] { ShowHelp(); };
}

void TfrmShapePropDlg::ShowHelp() {
  if (!FSession || FHelp->isHidden()) return;
  const auto* const page = static_cast<const TPropertyPage*>(FTabs->currentWidget());
  if (!page->IsOpen()) return;
  const TPageHelp help = page->Help();
  FHelp->setHtml(
      u"<h3>%1</h3>%2"_s.arg(WithoutMnemonic(Tr(help.Title)).toHtmlEscaped(), help.Body));
}

// Moves the dialog to the left if it extends beyond the screen. This happens when the help pane is
// opened, which widens the dialog.
void TfrmShapePropDlg::resizeEvent(QResizeEvent* event) {
  TfrmBaseDialog::resizeEvent(event);
  const QRect room = screen()->availableGeometry();
  const int beyond = frameGeometry().right() - room.right();
  if (beyond > 0) move(std::max(x() - beyond, room.left()), y());
}

TPropertyPage& TfrmShapePropDlg::Page(TDialogPage page) const {
  return static_cast<TPropertyPage&>(*FTabs->widget(static_cast<int>(page)));
}

std::vector<TPropertyPage*> TfrmShapePropDlg::OpenPages() const {
  std::vector<TPropertyPage*> pages;
  std::ranges::copy_if(FPages, std::back_inserter(pages), &TPropertyPage::IsOpen);
  return pages;
}

std::vector<TFormField*> TfrmShapePropDlg::Fields() const {
  std::vector<TFormField*> fields;
  for (const TPropertyPage* const page : OpenPages())
    std::ranges::copy(page->Fields(), std::back_inserter(fields));
  return fields;
}

TModalResult TfrmShapePropDlg::Edit(TEditSession& session, TSDPageSelect page, bool forcePage,
                                    std::optional<TDialogPage> only) {
  FSession = &session;
  FStores = !only;
  const base::ScopeGuard close([this] {
    for (TPropertyPage* const each : FPages) each->Close();
    FSession = nullptr;
  });
  session.RemoveLink = [this] { RemoveLink(); };
  for (TPropertyPage* const each : FPages)
    if (each->AppliesTo(*session.Object)) each->Open(session, *session.Object);
  ShowPages(page, forcePage, only);
  const TModalResult result = ShowModal();
  if (FPlace) move(*FPlace);
  FLastPage = static_cast<TDialogPage>(FTabs->currentIndex());
  return result;
}

// Remembers the dialog's position, so that it opens there again. Edit() cannot do this, because the
// window manager may have removed the window frame by then. If the dialog is closed immediately,
// the size of the frame is still unknown, and the position would be wrong.
void TfrmShapePropDlg::hideEvent(QHideEvent* event) {
  if (frameSize() != size()) FPlace = pos();
  TfrmBaseDialog::hideEvent(event);
}

void TfrmShapePropDlg::ShowPages(TSDPageSelect page, bool forcePage,
                                 std::optional<TDialogPage> only) {
  TSet<TDialogPage> visible;
  for (int i = 0; i < FTabs->count(); ++i) {
    const auto each = static_cast<TDialogPage>(i);
    visible.Set(each, Page(each).IsOpen() && only.value_or(each) == each);
    ShowTab(*FTabs, Page(each), visible.Contains(each));
  }
  // Some pages are groups within another page. They are only visible while they are open.
  for (TPropertyPage* const group : FPages)
    if (!qobject_cast<QStackedWidget*>(group->parentWidget())) group->setVisible(group->IsOpen());
  const bool keepActive = !forcePage && !IsNewObject(*FSession->Object);
  TPropertyPage& first = Page(ChoosePage(page, FLastPage, keepActive, visible));
  FTabs->setCurrentWidget(&first);
  const bool takesTyping = first.focusProxy() && first.focusProxy()->isEnabled();
  (takesTyping ? static_cast<QWidget*>(&first) : FTabs)->setFocus(Qt::TabFocusReason);
  AssignMnemonics(*this);
  ShowHelp();
}

void TfrmShapePropDlg::RemoveLink() {
  TZWDeShapeBase& object = *FSession->Object;
  if (FSession->IsLinked()) {
    const TEditStep step(FSession->Editor);
    RecordWholeObject(object);
    object.SetDataBehavior(TzelDataBehavior::zeldbNone);
    object.Changed(true);
  }
  for (TPropertyPage* const page : OpenPages()) page->LinkRemoved();
}

bool TfrmShapePropDlg::OnOKButtonClick() {
  if (!FStores) return true;
  TZWDeShapeBase& object = *FSession->Object;
  const std::vector<TPropertyPage*> pages = OpenPages();
  if (!std::ranges::all_of(pages, [&](TPropertyPage* page) { return page->Check(object); }))
    return false;
  if (IsNewObject(object) || std::ranges::any_of(pages, &TPropertyPage::IsTouched)) Store();
  return true;
}

void TfrmShapePropDlg::Store() {
  // A new object gets its undo step when it is inserted. A step for its properties would be empty.
  std::optional<TEditStep> step;
  if (!IsNewObject(*FSession->Object)) step.emplace(FSession->Editor);
  RecordWholeObject(*FSession->Object);
  // This happens before the object's batch update, because it may replace the object by another
  // one.
  TPropertyPage& barcode = Page(TDialogPage::Barcode);
  if (barcode.IsOpen()) barcode.Store(*FSession->Object);
  TZWDeShapeBase& object = *FSession->Object;
  if (FSession->BarCodeRecreated) RecordWholeObject(object);
  const TShapeUpdate update(object);
  for (TPropertyPage* const page : OpenPages())
    if (page != &barcode) page->Store(object);
  FSession->Linker.Commit();
  for (TPropertyPage* const page : OpenPages()) page->StoreLast(object);
}

}  // namespace orv
