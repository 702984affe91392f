#include "preview/preview_handler.h"

#include <QApplication>

namespace orv {

TComFilePreviewHandler::TComFilePreviewHandler(THandlerClass handlerClass)
    : FHandlerClass(std::move(handlerClass)) {}

TComFilePreviewHandler::~TComFilePreviewHandler() {
  FHandler.reset();
  delete FContainer;
}

TPreviewResult TComFilePreviewHandler::Initialize(const QString& filePath, uint32_t) {
  FFilePath = filePath;
  return S_OK;
}

TPreviewResult TComFilePreviewHandler::SetSite(QObject* site) {
  FSite = site;
  return S_OK;
}

TPreviewResult TComFilePreviewHandler::GetWindow(QWidget*& container) const {
  container = FContainer;
  return container ? S_OK : E_FAIL;
}

TPreviewResult TComFilePreviewHandler::SetWindow(QWidget* parent, const QRect& bounds) {
  FParent = parent;
  if (FContainer) {
    FContainer->setParent(parent);
    FContainer->setVisible(parent != nullptr);
  }
  return SetRect(bounds);
}

TPreviewResult TComFilePreviewHandler::SetRect(const QRect& bounds) {
  FBounds = bounds;
  if (FContainer) FContainer->setGeometry(bounds);
  return S_OK;
}

TPreviewResult TComFilePreviewHandler::DoPreview() try {
  if (!FContainer && FParent) {
    FHandler.reset();  // a handler that was created before SetWindow has no container
    FContainer = new QWidget(FParent);
    FContainer->setWindowTitle(QStringLiteral("Preview Container"));
    FContainer->setGeometry(FBounds);
    FContainer->show();
  }
  if (!FHandler) FHandler = FHandlerClass(FContainer);
  FHandler->DoPreview(FFilePath);
  return S_OK;
} catch (const std::exception&) {
  return S_OK;
}

TPreviewResult TComFilePreviewHandler::Unload() {
  if (FHandler) FHandler->Unload();
  FFilePath.clear();
  return S_OK;
}

TPreviewResult TComFilePreviewHandler::SetFocus() {
  if (!FContainer) return S_OK;
  QWidgetList stops = FContainer->findChildren<QWidget*>();
  stops.removeIf([&](QWidget* stop) {
    return !(stop->focusPolicy() & Qt::TabFocus) || !stop->isVisibleTo(FContainer);
  });
  const bool backwards = QGuiApplication::keyboardModifiers() & Qt::ShiftModifier;
  if (!stops.isEmpty()) (backwards ? stops.last() : stops.first())->setFocus();
  return S_OK;
}

TPreviewResult TComFilePreviewHandler::QueryFocus(QWidget*& focused) const {
  focused = QApplication::focusWidget();
  return S_OK;
}

TPreviewResult TComFilePreviewHandler::TranslateAccelerator(const QKeyEvent& key) {
  IPreviewHandlerFrame* frame = nullptr;
  return GetSite(frame) == S_OK ? frame->TranslateAccelerator(key) : S_FALSE;
}

}  // namespace orv
