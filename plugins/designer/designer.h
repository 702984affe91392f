// The designer's plug-in. It creates the designer's window when the host first shows it, and
// informs the window about changes of the documents.
#pragma once

#include <QPointer>

#include "packages/framework/plugins/visual_plugin.h"

namespace orv {

class TfrmDesMain;

class TzelDesigner : public TzelVisualPluginBaseClass {
  Q_OBJECT

 public:
  TzelDesigner();
  ~TzelDesigner() override;

  QString GetDescription() const override;
  void RegisterServices() override;
  void UnRegisterServices() override;
  void Init(IZelHostAppInterface& hostApp) override;
  void AfterShowPlug(QWidget* sender) override;
  void CloseQuery(bool& canClose) override;
  void DestroyModule() override;

  void OnNewDocument(TzelDocument& document) override;
  void OnReOpenDocument(TzelDocument& document) override;
  void OnActiveDocumentChange(TzelDocument* document) override;
  void OnDocumentModified(TzelDocument& document) override;
  void OnDocumentEvent(TzelDocument& document, TzelObjectsDBEventType type) override;
  void OnCloseQueryDocument(TzelDocument& document, bool& canClose) override;
  void OnDocumentMRUChange() override;

  // The designer's window, which the first call makes. To be called only after Init.
  TfrmDesMain& Window();

 protected:
  void ChangeZOrder() override;

 private:
  QPointer<TfrmDesMain> FWindow;
  TzelPage* FDesignerPage = nullptr;
  TzelPage* FArrangePage = nullptr;
};

}  // namespace orv
