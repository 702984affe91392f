// The interface with which a file manager shows the preview of a file in a pane of its own window.
#pragma once

#include <QFont>
#include <QPointer>
#include <QWidget>
#include <functional>
#include <memory>

#include "zelpreviewhandler_export.h"

class QKeyEvent;

namespace orv {

enum class TPreviewResult : uint32_t {
  S_OK = 0,
  S_FALSE = 1,
  E_NOTIMPL = 0x80004001,
  E_NOINTERFACE = 0x80004002,
  E_FAIL = 0x80004005,
};

// A site that implements this interface too receives the keys that are pressed in the preview.
class ZELPREVIEWHANDLER_EXPORT IPreviewHandlerFrame {
 public:
  virtual ~IPreviewHandlerFrame() = default;
  virtual TPreviewResult TranslateAccelerator(const QKeyEvent& key) = 0;
};

// Shows files in the container widget that it was made for.
class TFilePreviewHandler {
 public:
  virtual ~TFilePreviewHandler() = default;
  virtual void DoPreview(const QString& filePath) = 0;
  virtual void Unload() = 0;
};

// Used from one thread: Initialize, SetSite, SetWindow and DoPreview, later SetRect and Unload.
class ZELPREVIEWHANDLER_EXPORT TComFilePreviewHandler {
 public:
  using enum TPreviewResult;
  // Creates the handler of a pane. `container` is null if the file manager has not provided a
  // window.
  using THandlerClass = std::function<std::unique_ptr<TFilePreviewHandler>(QWidget* container)>;

  explicit TComFilePreviewHandler(THandlerClass handlerClass);
  TComFilePreviewHandler(const TComFilePreviewHandler&) = delete;
  TComFilePreviewHandler& operator=(const TComFilePreviewHandler&) = delete;
  ~TComFilePreviewHandler();

  // The file is opened only for reading, regardless of the mode.
  TPreviewResult Initialize(const QString& filePath, uint32_t mode);

  TPreviewResult SetSite(QObject* site);
  template <class Interface>
  TPreviewResult GetSite(Interface*& site) const {
    site = dynamic_cast<Interface*>(FSite.data());
    if (!FSite) return TPreviewResult::E_FAIL;
    return site ? TPreviewResult::S_OK : TPreviewResult::E_NOINTERFACE;
  }

  // Returns the widget with the preview. Fails before the first call of DoPreview, which creates
  // the widget.
  TPreviewResult GetWindow(QWidget*& container) const;
  TPreviewResult ContextSensitiveHelp(bool) const { return E_NOTIMPL; }

  TPreviewResult SetWindow(QWidget* parent, const QRect& bounds);
  TPreviewResult SetRect(const QRect& bounds);
  // Shows the file. Returns S_OK even when that fails.
  TPreviewResult DoPreview();
  TPreviewResult Unload();
  // Focuses the preview's first tab stop, or the last one while Shift is held.
  TPreviewResult SetFocus();
  TPreviewResult QueryFocus(QWidget*& focused) const;
  TPreviewResult TranslateAccelerator(const QKeyEvent& key);

  // These three functions do nothing: the preview keeps its own colours and font.
  TPreviewResult SetBackgroundColor(const QColor&) { return S_OK; }
  TPreviewResult SetTextColor(const QColor&) { return S_OK; }
  TPreviewResult SetFont(const QFont&) { return S_OK; }

 private:
  THandlerClass FHandlerClass;
  std::unique_ptr<TFilePreviewHandler> FHandler;
  QPointer<QWidget> FContainer;
  QPointer<QWidget> FParent;
  QRect FBounds;
  QPointer<QObject> FSite;
  QString FFilePath;
};

}  // namespace orv
