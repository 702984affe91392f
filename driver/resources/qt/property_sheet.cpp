// The property sheet. It shows a list of pages beside the selected page, because a document sheet
// has too many pages for a row of tabs.
#include <QApplication>
#include <QDialog>
#include <QDialogButtonBox>
#include <QGridLayout>
#include <QListWidget>
#include <QPushButton>
#include <QShortcut>
#include <QStackedWidget>
#include <QThread>

#include "driver/resources/interface/sheet.h"
#include "driver/resources/qt/qt_text.h"
#include "driver/resources/qt/qt_window.h"
#include "driver/resources/qt/widgets.h"

namespace thermui {
namespace {

class PropertySheet : public QDialog {
 public:
  explicit PropertySheet(const Sheet& sheet) : QDialog(static_cast<QWidget*>(sheet.Parent)) {
    setWindowTitle(Translated("%1 Properties").arg(ToQString(sheet.PrinterName)));
    for (const SheetPage& page : sheet.Pages) AddPage(page);
    FTitles->setObjectName(QStringLiteral("pages"));
    FTitles->setSpacing(2);
    FTitles->setFixedWidth(FTitles->sizeHintForColumn(0) + 2 * fontMetrics().height());
    auto* const layout = new QGridLayout(this);
    layout->setHorizontalSpacing(fontMetrics().height());
    layout->addWidget(FTitles, 0, 0);
    layout->addWidget(FStack, 0, 1);
    layout->addWidget(MakeButtons(sheet.HasHelp), 1, 0, 1, 2);
    connect(FTitles, &QListWidget::currentRowChanged, this, &PropertySheet::TurnTo);
    FTitles->setCurrentRow(0);
    // The sheet has room for the widest page, so that it does not grow when that page is first
    // shown.
    resize(sizeHint().expandedTo(QSize(58, 35) * fontMetrics().height()));
  }

  void accept() override {
    LeavePage();
    for (Page& page : FPages)
      if (page.Shown) page.Shown->Send(kApplyCommand);
    QDialog::accept();
  }

 private:
  struct Page {
    const SheetPage* Source;
    std::unique_ptr<WindowHandler> Handler = {};
    std::unique_ptr<QtWindow> Shown = {};
  };

  void AddPage(const SheetPage& page) {
    const auto found = templates::Templates().find(page.Template);
    if (found == templates::Templates().end()) return;
    FPages.push_back({&page});
    auto* const title = new QListWidgetItem(Translated(found->second.Caption), FTitles);
    title->setData(Qt::UserRole, page.Template);
  }

  QWidget* MakeButtons(bool hasHelp) {
    auto* const box = new QDialogButtonBox(this);
    const auto add = [&](int control, const char* text, QDialogButtonBox::StandardButton kind) {
      AddStandardButton(*box, kind, text)->setObjectName(QString::number(control));
    };
    add(kOk, "OK", QDialogButtonBox::Ok);
    add(kCancel, "Cancel", QDialogButtonBox::Cancel);
    if (hasHelp) add(kHelp, "Help", QDialogButtonBox::Help);
    const auto help = [this] {
      if (FCurrent) FCurrent->Send(kHelp);
    };
    connect(box, &QDialogButtonBox::accepted, this, &QDialog::accept);
    connect(box, &QDialogButtonBox::rejected, this, &QDialog::reject);
    connect(box, &QDialogButtonBox::helpRequested, this, help);
    connect(new QShortcut(QKeySequence::HelpContents, this), &QShortcut::activated, this, help);
    return box;
  }

  void LeavePage() {
    if (!FCurrent) return;
    FCurrent->FinishTyping();
    FCurrent->Send(kApplyCommand);
  }

  void TurnTo(int index) {
    if (index < 0) return;
    LeavePage();
    Page& page = FPages[index];
    if (!page.Shown) Make(page);
    FCurrent = page.Shown.get();
    FStack->setCurrentWidget(&FCurrent->Widgets());
  }

  void Make(Page& page) {
    page.Handler = page.Source->Make();
    page.Shown = std::make_unique<QtWindow>(templates::Templates().at(page.Source->Template),
                                            *page.Handler, FStack, nullptr);
    Form& form = page.Shown->Widgets();
    // Enter belongs to the sheet's OK unless a page's own default button has the focus.
    for (QPushButton* const button : form.findChildren<QPushButton*>()) button->setDefault(false);
    FStack->addWidget(&form);
    form.setEnabled(page.Shown->Open());
    PutButtonsLast(form);
  }

  // New widgets join the tab order at its end, behind the sheet's buttons.
  void PutButtonsLast(const Form& form) {
    QWidget* last = FTitles;
    for (QWidget* const widget : form.findChildren<QWidget*>(Qt::FindDirectChildrenOnly)) {
      if (widget->focusPolicy() == Qt::NoFocus) continue;
      setTabOrder(last, widget);
      last = widget;
    }
  }

  QListWidget* FTitles = new QListWidget(this);
  QStackedWidget* FStack = new QStackedWidget(this);
  std::vector<Page> FPages;
  QtWindow* FCurrent = nullptr;
};

}  // namespace
}  // namespace thermui

extern "C" DRVRESENG56_EXPORT int RunSheet(const thermui::Sheet* sheet) {
  const auto* const application = qobject_cast<QApplication*>(QCoreApplication::instance());
  if (!application || application->thread() != QThread::currentThread()) return thermui::kNoWindows;
  const thermui::UiLanguage language(sheet->Language);
  return thermui::PropertySheet(*sheet).exec() == QDialog::Accepted ? thermui::kOk
                                                                    : thermui::kCancel;
}
