// The window that shows a document as a program in the printers' language. The user can read and
// copy this program.
#pragma once

#include <QPointer>

#include "packages/framework/documents/document.h"
#include "packages/framework/forms/dock_form.h"

namespace orv {

class IZelHostAppInterface;
class TProgramView;

class TfrmQuillanEditor : public TfrmDock {
 public:
  TfrmQuillanEditor(IZelHostAppInterface& host, QWidget* parent);

  QAction& CopyAction() const { return *FCopy; }
  QAction& SelectAllAction() const { return *FSelectAll; }

  // The shown document, or null.
  TzelDocument* Document() const { return FDocument; }
  void SetDocument(TzelDocument* document);
  // Marks the text as outdated. While the user works in the window, it stays unmarked, because an
  // update would clear the selection.
  void DocumentModified();
  // Translates the document again if the text is outdated and visible, unless the document is being
  // printed or loaded.
  void DoTranslation();

  // Called when the user has moved the focus into the text.
  std::function<void()> OnActivate;

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  QString TranslateDocument() const;
  // `whyEmpty` is the translation key of the message that is shown instead of an empty text.
  void ShowText(const QString& text, const char* whyEmpty);

  IZelHostAppInterface& FHost;
  TProgramView* FEditor;
  QAction* FCopy;
  QAction* FSelectAll;
  QPointer<TzelDocument> FDocument;
  bool FNeedUpdate = false;
  bool FIsInSight = false;
};

}  // namespace orv
