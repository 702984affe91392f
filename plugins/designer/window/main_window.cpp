#include "plugins/designer/window/main_window.h"

#include <QApplication>
#include <QDropEvent>
#include <QFileInfo>
#include <QMainWindow>
#include <QMimeData>
#include <QStackedWidget>
#include <QStatusBar>
#include <QTabBar>
#include <QVBoxLayout>

#include "common/text/text_utils.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/controls/typed_text.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/interfaces/host_interface.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/messages/host_message.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/welcome/welcome_page.h"
#include "plugins/designer/window/text_edit_menu.h"
#include "plugins/designer/window/tool_windows.h"

namespace orv {
namespace {

constexpr int kWelcomeTab = 0;

// Returns the label files that were dropped. The extension is case-sensitive on purpose, so ".ZEL"
// is refused.
QStringList LabelFilesIn(const QMimeData& data) {
  QStringList files;
  for (const QUrl& url : data.urls())
    if (url.toLocalFile().endsWith(u".zel")) files += url.toLocalFile();
  return files;
}

// Returns whether a text was dropped. Dropped files also offer their names as a text, so they are
// excluded.
bool HasPlainText(const QMimeData& data) {
  return data.hasText() && std::ranges::none_of(data.urls(), &QUrl::isLocalFile);
}

// The area for the labels and tool windows. Ignores status tips, so that the host shows them in its
// own status bar. A QMainWindow would show them in its status bar here and hide the buttons in it.
class TWorkArea : public QMainWindow {
 protected:
  bool event(QEvent* event) override {
    return event->type() != QEvent::StatusTip && QMainWindow::event(event);
  }
};

}  // namespace

TfrmDesMain::TfrmDesMain(TzelVisualPluginBaseClass& plugin)
    : QWidget(plugin.HostApp()->GetMainHandle()),
      FPlugin(plugin),
      FTabs(new QTabBar),
      FPages(new QStackedWidget),
      FWelcomePage(new TWelcomePage(ZelHostApp())),
      FWorkArea(new TWorkArea),
      FFrames(new QStackedWidget),
      FDesignMenu(new QMenu(this)) {
  setObjectName("frmDesMain");
  setAcceptDrops(true);
  FWorkArea->setWindowFlags(Qt::Widget);
  FWorkArea->setCentralWidget(FFrames);
  FPages->addWidget(FWelcomePage);
  FPages->addWidget(FWorkArea);

  FTabs->setDocumentMode(true);
  FTabs->setExpanding(false);
  FTabs->setTabsClosable(true);
  FTabs->setFocusPolicy(Qt::NoFocus);
  FTabs->setSelectionBehaviorOnRemove(QTabBar::SelectLeftTab);
  FTabs->addTab(Icon("go-home"), {});
  FTabs->setTabButton(kWelcomeTab, QTabBar::RightSide, nullptr);
  KeepTranslated(*this, "texts", [this] {
    setWindowTitle(FPlugin.GetDescription());
    FTabs->setTabText(kWelcomeTab, Tr("Welcome"));
  });

  auto* const layout = new QVBoxLayout(this);
  layout->setContentsMargins(0, 3, 0, 0);
  layout->setSpacing(0);
  layout->addWidget(FTabs);
  layout->addWidget(FPages);
  // The work area must be in the host's window before the tool windows are created. Otherwise,
  // floating tool windows would not stay in front of the host's window.
  FToolWindows = new TToolWindows(*FWorkArea, *FDesignMenu, *new TTextEditMenu(this));

  connect(FTabs, &QTabBar::currentChanged, this, &TfrmDesMain::TabChanged);
  connect(FTabs, &QTabBar::tabCloseRequested, this, [this](int tab) {
    if (TframeDesigner* const frame = FrameAt(tab)) CloseTab(*frame);
  });
  connect(qApp, &QApplication::focusChanged, this, &TfrmDesMain::RequestStateChange);
  connect(FToolWindows, &TToolWindows::Toggled, this, &TfrmDesMain::RequestStateChange);
  connect(&ZelHostApp().GetDocuments(), &TzelDocuments::Changed, this,
          &TfrmDesMain::RequestStateChange);
  plugin.RegisterHostMessageListener(*this);
  ZelHostApp().GetMainHandle()->installEventFilter(this);
}

TfrmDesMain::~TfrmDesMain() {
  disconnect(qApp, nullptr, this, nullptr);
  FToolWindows->SaveLayout();
  while (TframeDesigner* const frame = FrameAt(FTabs->count() - 1)) RemoveTab(*frame);
  delete FToolWindows;
}

QStatusBar& TfrmDesMain::StatusBar() const {
  return *FWorkArea->statusBar();
}

TframeDesigner* TfrmDesMain::FrameAt(int tab) const {
  return static_cast<TframeDesigner*>(FFrames->widget(tab - 1));
}

int TfrmDesMain::TabOf(const TframeDesigner& frame) const {
  return FFrames->indexOf(&frame) + 1;
}

TframeDesigner* TfrmDesMain::GetTabByDocument(const TzelDocument& document) const {
  for (int tab = 1; TframeDesigner* const frame = FrameAt(tab); ++tab)
    if (&frame->Document() == &document) return frame;
  return nullptr;
}

void TfrmDesMain::SetRepeatCmd(bool value) {
  FRepeatCmd = value;
  if (FActiveFrame) FActiveFrame->Inserter().RepeatCmd = value;
}

void TfrmDesMain::ActivateDocument(const TzelDocument& document) {
  if (const auto* const frame = GetTabByDocument(document)) FTabs->setCurrentIndex(TabOf(*frame));
}

void TfrmDesMain::NewDoc(TzelDocument& document) {
  if (!GetTabByDocument(document)) CreateNewDesignerFrame(document);
  ActivateDocument(document);
}

void TfrmDesMain::CreateNewDesignerFrame(TzelDocument& document) {
  ZelHostApp().GetDocuments().Register(document, FPlugin);
  auto* const frame = new TframeDesigner(document);
  connect(frame, &TframeDesigner::StateChanged, this, &TfrmDesMain::RequestStateChange);
  connect(frame, &TframeDesigner::CursorMoved, this, &TfrmDesMain::CursorMoved);
  connect(&frame->Editor(), &TLabelEditor::MenuRequested, FDesignMenu,
          [this](QPoint position) { FDesignMenu->popup(position); });
  connect(&frame->Editor(), &TLabelEditor::Pressed, this, &TfrmDesMain::BringToFront);
  FFrames->addWidget(frame);
  FTabs->addTab({});
  DocumentModified(document);
}

void TfrmDesMain::DocumentModified(const TzelDocument& document) {
  const TframeDesigner* const frame = GetTabByDocument(document);
  if (!frame) return;
  // Returns if nothing has changed, because this function is called for each change of the label,
  // and setting a tab's text updates the layout of all tabs.
  const int tab = TabOf(*frame);
  const QVariantList shown{document.GetFilename(), document.IsModified()};
  if (FTabs->tabData(tab) == shown) return;
  FTabs->setTabData(tab, shown);
  FTabs->setTabText(tab, TzelUtils::DoubleAmpersand(document.DisplayName()));
  FTabs->setTabIcon(tab, Icon(document.IsModified() ? "document-save" : "label-document"));
  FTabs->setTabToolTip(tab, PlainToolTip(document.GetFilename()));
}

void TfrmDesMain::TabChanged() {
  TframeDesigner* const frame = FrameAt(FTabs->currentIndex());
  if (frame == FActiveFrame) return;
  // The text belongs to the label that is still active. When the program ends, it is dropped.
  if (ZelHostApp().GetApplicationState() != TApplicationState::ShuttingDown) TakeOverTypedText();
  FActiveFrame = frame;
  PostMessage(ZelHostApp().GetMainHandle(), {WM_DESIGNERPAGECHANGED, FTabs->currentIndex()});
  FPages->setCurrentWidget(frame ? static_cast<QWidget*>(FWorkArea) : FWelcomePage);
  if (frame) {
    FFrames->setCurrentWidget(frame);
    frame->Inserter().RepeatCmd = FRepeatCmd;
    frame->Editor().SetShowShapeHint(ZelHostApp().GetShowShapeHint());
    frame->setFocus();
    ZelHostApp().GetDocuments().SetActiveDocument(&frame->Document());
  }
  FToolWindows->Attach(FActiveFrame);
  RequestStateChange();
}

void TfrmDesMain::RequestStateChange() {
  if (std::exchange(FStateChangeIsPending, true)) return;
  const auto tell = [this] {
    FStateChangeIsPending = false;
    // Browsing records and changing keywords restore the modified state without reporting it, so
    // the tabs are updated here.
    for (int tab = 1; const TframeDesigner* const frame = FrameAt(tab); ++tab)
      DocumentModified(frame->Document());
    emit StateChanged();
  };
  QMetaObject::invokeMethod(this, tell, Qt::QueuedConnection);
}

void TfrmDesMain::BringToFront() {
  if (ZelHostApp().GetApplicationState() != TApplicationState::ShuttingDown)
    FPlugin.BringPluginToFront();
}

bool TfrmDesMain::event(QEvent* event) {
  const bool comesToFront =
      event->type() == QEvent::Show || event->type() == QEvent::WindowActivate;
  if (comesToFront && FActiveFrame) FActiveFrame->IsActiveSurface();
  return QWidget::event(event);
}

// Leaves the Esc key to text fields, which would otherwise trigger a command. Text fields reserve
// Del and the clipboard shortcuts themselves.
bool TfrmDesMain::eventFilter(QObject*, QEvent* event) {
  const bool isKey = event->type() == QEvent::ShortcutOverride || event->type() == QEvent::KeyPress;
  if (!isKey || static_cast<QKeyEvent*>(event)->key() != Qt::Key_Escape) return false;
  const QWidget* const focus = QApplication::focusWidget();
  if (!focus || !focus->testAttribute(Qt::WA_InputMethodEnabled)) return false;
  event->accept();
  // If the text field does not use Esc, the focus returns to the label.
  if (event->type() == QEvent::KeyPress && FActiveFrame && isVisible()) FActiveFrame->setFocus();
  return true;
}

// Applies changed settings. Texts and colours are updated automatically when the language or style
// changes.
void TfrmDesMain::customEvent(QEvent* event) {
  const THostMessage* const message = THostMessage::From(event);
  if (!message) return;
  if (message->Number() == WM_APPSETTINGSCHANGED || message->Number() == WM_APPSTYLECHANGED)
    ApplySettings();
}

void TfrmDesMain::ApplySettings() {
  for (int tab = 1; TframeDesigner* const frame = FrameAt(tab); ++tab) {
    frame->SetUserProperties();
    frame->Editor().SetShowShapeHint(ZelHostApp().GetShowShapeHint());
  }
}

void TfrmDesMain::dragEnterEvent(QDragEnterEvent* event) {
  const QMimeData& data = *event->mimeData();
  if (LabelFilesIn(data).isEmpty() && !(FActiveFrame && HasPlainText(data))) return;
  // The text must be copied, because moving it would delete it in the other program.
  event->setDropAction(Qt::CopyAction);
  event->accept();
}

void TfrmDesMain::dropEvent(QDropEvent* event) {
  const QMimeData& data = *event->mimeData();
  if (FActiveFrame && HasPlainText(data)) FActiveFrame->Inserter().InsertDroppedText(data.text());
  // The files are loaded later, because the other program waits until this function returns, and
  // loading may ask questions.
  const auto load = [this, files = LabelFilesIn(data)] {
    for (const QString& file : files) ZelHostApp().GetDocuments().LoadDocument(file);
  };
  QMetaObject::invokeMethod(this, load, Qt::QueuedConnection);
  event->setDropAction(Qt::CopyAction);
  event->accept();
}

}  // namespace orv
