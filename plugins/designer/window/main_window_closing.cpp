// Closes the tabs of labels, and asks whether to save changes.
#include <QStackedWidget>
#include <QTabBar>

#include "packages/framework/controls/typed_text.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/forms/showing_errors.h"
#include "packages/framework/interfaces/host_interface.h"
#include "plugins/designer/window/close_dialog.h"
#include "plugins/designer/window/main_window.h"
#include "plugins/designer/window/tool_windows.h"

namespace orv {

bool TfrmDesMain::CloseDocument(const TzelDocument& document) {
  TframeDesigner* const frame = GetTabByDocument(document);
  return !frame || CloseTab(*frame);
}

bool TfrmDesMain::CloseAllDocuments() {
  // No tab is closed before all questions have been answered, because Cancel keeps all of them
  // open.
  bool noToAll = false;
  for (int tab = FTabs->count() - 1; TframeDesigner* const frame = FrameAt(tab); --tab)
    if (!MayClose(*frame, &noToAll)) return false;
  while (TframeDesigner* const frame = FrameAt(FTabs->count() - 1)) RemoveTab(*frame);
  return true;
}

bool TfrmDesMain::CloseTab(TframeDesigner& frame) {
  // The tab may be closed elsewhere while the question is shown.
  const QPointer guard(&frame);
  const bool mayClose = MayClose(frame, nullptr);
  if (mayClose && guard) RemoveTab(frame);
  return mayClose;
}

bool TfrmDesMain::MayClose(TframeDesigner& frame, bool* noToAll) {
  TakeOverTypedText();
  bool mayClose = false;
  RunShowingErrors(this, [&] { mayClose = AskAndSave(frame, noToAll); });
  return mayClose;
}

bool TfrmDesMain::AskAndSave(TframeDesigner& frame, bool* noToAll) {
  TzelDocument& document = frame.Document();
  if (!HasChangesToSave(document) || (noToAll && *noToAll)) return true;
  ActivateDocument(document);
  BringToFront();
  const QPointer guard(&document);
  std::vector<TzelDocument*> others;
  for (int tab = noToAll ? TabOf(frame) - 1 : 0; tab > 0; --tab)
    others.push_back(&FrameAt(tab)->Document());
  const TCloseAnswer answer = AskToSave(*this, document, others);
  if (answer == TCloseAnswer::NoToAll) *noToAll = true;
  if (answer != TCloseAnswer::Yes || !guard) return answer != TCloseAnswer::Cancel;
  return document.NeedsNewName() ? ZelHostApp().SaveAs(document) : document.Save();
}

void TfrmDesMain::RemoveTab(TframeDesigner& frame) {
  TzelDocument& document = frame.Document();
  const int tab = TabOf(frame);
  // Activating the neighbouring tab makes the tool windows release this frame before it is deleted.
  if (&frame == FActiveFrame) FTabs->setCurrentIndex(tab - 1);
  delete &frame;
  FTabs->removeTab(tab);
  PostMessage(ZelHostApp().GetMainHandle(), {WM_DESIGNERPAGECHANGED, FTabs->currentIndex()});
  ZelHostApp().GetDocuments().Unregister(document, FPlugin);
}

}  // namespace orv
