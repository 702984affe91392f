// The plug-in that keeps the viewer's window on the active document.
#pragma once

#include "packages/framework/plugins/visual_plugin.h"
#include "plugins/output/viewer/viewer_window.h"

namespace orv {

class TzelQuillanEditor : public TzelVisualPluginBaseClass {
  Q_OBJECT

 public:
  TzelQuillanEditor();

  void AfterShowPlug(QWidget* sender) override;
  void DestroyModule() override;
  void OnIdle() override;

  void OnActiveDocumentChange(TzelDocument* document) override { Follow(document); }
  void OnCloseQueryDocument(TzelDocument& document, bool& canClose) override;
  void OnDocumentUnRegister(QObject& plugin, TzelDocument& document) override;

  void OnDocumentModified(TzelDocument& document) override;
  void OnDocumentEvent(TzelDocument& document, TzelObjectsDBEventType) override {
    OnDocumentModified(document);
  }
  void OnShapeEvent(TzelDocument& document, TzelShapeEventType, TZWDeShapeBase&) override {
    OnDocumentModified(document);
  }
  // Printing may have chosen another device.
  void OnEndPrinting(TzelDocument& document) override { OnDocumentModified(document); }

 protected:
  void ChangeZOrder() override;

 private:
  bool IsShown(const TzelDocument& document) const;
  // Shows this document in the viewer, or none for null.
  void Follow(TzelDocument* document);

  QPointer<TfrmQuillanEditor> FWindow;
};

}  // namespace orv
