// The window that shows a document in the printers' own language, to be read and copied.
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
  // Marks the text as outdated, except while the user works in the window, whose selection would be
  // lost.
  void DocumentModified();
  // Translates the document anew if the text is outdated and visible, and the document is at rest.
  void DoTranslation();

  // Called when the user has moved the focus into the text.
  std::function<void()> OnActivate;

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  QString TranslateDocument() const;
  // `whyEmpty` is the key of what the window says in place of an empty text.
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
