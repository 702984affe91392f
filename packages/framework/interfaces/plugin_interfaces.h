// The interfaces that the host looks for in plug-in objects, with qobject_cast. The base classes in
// ../plugins implement them.
#pragma once

#include <QIcon>
#include <QObject>

#include "model/document/settings/layout_kinds.h"
#include "packages/framework/interfaces/log.h"

namespace orv {

class IZelHostAppInterface;
class TZWDeShapeBase;
class TzelDocument;

class IzelpfPlugin {
 public:
  virtual QString GetPluginID() const = 0;
  virtual QString GetPluginName() const = 0;
  virtual QString GetPluginGUID() const = 0;
  virtual QString GetVersion() const = 0;
  // The following texts are in the user's language.
  virtual QString GetDescription() const = 0;
  virtual QString GetCaption() const = 0;
  virtual QString GetHint() const = 0;
  virtual QIcon GetPluginIcon() const = 0;

 protected:
  ~IzelpfPlugin() = default;
};

// The interface of a plug-in. The host calls these functions in this order. If the object of a
// package does not have this interface, the package is unloaded.
class IZelPlugin {
 public:
  virtual void CreateModule(QWidget& hostForm) = 0;
  // Called when all packages are loaded, and before the configuration is read.
  virtual void Init(IZelHostAppInterface& hostApp) = 0;
  virtual void CloseQuery(bool& canClose) = 0;
  virtual void AppShutDown() = 0;
  virtual void DestroyModule() = 0;

  // Registers a window for messages of the plug-in, such as WM_DEVICESTATUSCHANGED of a kernel.
  virtual void RegisterNotifyWindow(const QObject* owner, QObject& window) = 0;
  virtual void UnRegisterNotifyWindow(const QObject* owner, const QObject& window) = 0;

 protected:
  ~IZelPlugin() = default;
};

class IZelServicePlugin {
 public:
  // Called shortly after the program has received events, but not during a print.
  virtual void OnIdle() {}
  virtual void ApplicationReadyToStart() {}

 protected:
  ~IZelServicePlugin() = default;
};

enum class TzelShapeEventType { Create, Change, Destroy, NewLayer };

// The events of TzelDocuments. Listeners override the functions that they need.
class IZelDocumentListener {
 public:
  // The events up to OnEndPrinting are sent to all plug-ins.
  virtual void OnBeforeNewDocument(TzelDocument&) {}
  virtual void OnNewDocument(TzelDocument&) {}
  virtual void OnReOpenDocument(TzelDocument&) {}  // called when the user opens its file again
  virtual void OnActiveDocumentChange(TzelDocument*) {}
  virtual void OnDocumentRegister(QObject& /*plugin*/, TzelDocument&) {}
  virtual void OnDocumentUnRegister(QObject& /*plugin*/, TzelDocument&) {}
  virtual void OnClosingDocument(TzelDocument&) {}  // the last event of this document
  virtual void OnDocumentMRUChange() {}
  virtual void OnStartPrinting(TzelDocument&) {}
  virtual void OnEndPrinting(TzelDocument&) {}

  // The following events are sent to the plug-ins that are registered for the document. Other
  // plug-ins only get OnCloseQueryDocument, and cannot prevent the closing.
  virtual void OnDocumentModified(TzelDocument&) {}
  virtual void OnDocumentEvent(TzelDocument&, TzelObjectsDBEventType) {}
  virtual void OnShapeEvent(TzelDocument&, TzelShapeEventType, TZWDeShapeBase&) {}
  virtual void OnCloseQueryDocument(TzelDocument&, bool& /*canClose*/) {}

 protected:
  ~IZelDocumentListener() = default;
};

class IZelVisualModule {
 public:
  // Called when the host's window, which is `sender`, has been shown.
  virtual void AfterShowPlug(QWidget* sender) = 0;
  virtual void OnPluginIconClick() = 0;
  // Called when the plug-in's ribbon page becomes the active one, or its alert is clicked.
  virtual void BringPluginToFront() = 0;
  virtual bool ShowInPluginSelector() const = 0;

 protected:
  ~IZelVisualModule() = default;
};

class IZelLogPlugin {
 public:
  // May be called on any thread.
  virtual void LogStr(const QObject* sender, const QString& text, int32_t number,
                      TzelKindOfLogMessage kind, TzelLogMethodSet methods) = 0;

 protected:
  ~IZelLogPlugin() = default;
};

}  // namespace orv

Q_DECLARE_INTERFACE(orv::IzelpfPlugin, "{9D712B6D-B274-4598-8D41-6659CCC49E30}")
Q_DECLARE_INTERFACE(orv::IZelPlugin, "{F1D3523E-762B-4CC4-A31D-BC90016D938D}")
Q_DECLARE_INTERFACE(orv::IZelServicePlugin, "{1C7B8910-5C46-40AE-8ECB-FC3A53D2DA7A}")
Q_DECLARE_INTERFACE(orv::IZelDocumentListener, "{3B0E6C52-7A41-4D8E-9C27-5F1D84A6E903}")
Q_DECLARE_INTERFACE(orv::IZelVisualModule, "{263072A5-FFF8-4CF2-A8BD-839AB73D81E3}")
Q_DECLARE_INTERFACE(orv::IZelLogPlugin, "{378486EE-5633-4854-AED6-781719057BEC}")
