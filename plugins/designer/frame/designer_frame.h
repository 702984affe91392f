// The editing surface of an open label. It connects an editor with the document as long as it
// exists. The commands for selected objects are in arrange.h, formatting.h and clipboard.h.
#pragma once

#include <QTimer>

#include "packages/framework/documents/document.h"
#include "plugins/designer/frame/label_editor.h"
#include "plugins/designer/frame/object_inserter.h"
#include "plugins/designer/frame/records.h"

namespace orv {

// Zoom factors in percent.
inline constexpr int kMinZoom = 25;
inline constexpr int kMaxZoom = 3200;
inline constexpr int kZoomStep = 25;

class TframeDesigner : public QWidget {
  Q_OBJECT

 public:
  // The document must outlive the frame.
  explicit TframeDesigner(TzelDocument& document, QWidget* parent = nullptr);
  ~TframeDesigner() override;

  TzelDocument& Document() const { return FDocument; }
  TzelObjectsDB& Model() const { return FDocument.ObjectsDB(); }
  TLabelEditor& Editor() { return FEditor; }
  TObjectInserter& Inserter() { return FInserter; }
  TRecordNavigator& Records() { return FRecords; }
  bool IsInInches() const;

  // Makes this editor the document's surface again, after another surface has shown it.
  void IsActiveSurface();
  // Applies the document's changed layout to the editor. Must be called after each change of the
  // layout.
  void LayoutPropertiesModified();
  // Applies the document's changed user settings to the editor. Must be called after each change of
  // them.
  void SetUserProperties();

  // Opens the object's dialog, and shows the errors that occur in it.
  void DoEdit(TZWDeShapeBase* shape);
  void EditNewLayer();

  void SetZoom(int percent);
  void ZoomBy(int steps) { SetZoom(FEditor.Zoom() + steps * kZoomStep); }
  // The zoom at which the label fills the frame, or only its width.
  int ZoomMax(bool widthOnly = false);
  // Returns whether the zoom follows the size of the frame.
  bool AutoResize() const { return FAutoResize; }
  void SetAutoResize(bool value);

 signals:
  // Something that commands depend on may have changed. Sent often, and in the midst of changes.
  void StateChanged();
  void LayoutChanged();
  // `position` is in the layout's unit, counted from the zero of the rulers.
  void CursorMoved(QPointF position);

 protected:
  void resizeEvent(QResizeEvent* event) override;

 private:
  void FollowEditor();
  void FitLabel();

  TzelDocument& FDocument;
  TLabelEditor FEditor{this};
  TObjectInserter FInserter{FEditor, Model()};
  TRecordNavigator FRecords{FEditor, Model()};
  QTimer FResizeTimer;
  bool FAutoResize = true;
};

}  // namespace orv
