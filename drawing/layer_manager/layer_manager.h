// A list of an editor's layers and their shapes, in which the user hides, locks and selects them,
// and renames layers. It observes the editor but does not own it, and the editor may be destroyed
// first. For the user-interface thread only.
#pragma once

#include <QMenu>
#include <QPointer>

#include "drawing/editor/editor.h"
#include "drawing/layer_manager/layer_manager_colors.h"
#include "drawing/layer_manager/layer_rows.h"

namespace orv {

class TZWDeLayerEdit;

enum class TZWDeListHitPart {
  zwdlhNone,
  zwdlhLayerExpandButton,
  zwdlhLayerCaption,
  zwdlhLayerHideButton,
  zwdlhLayerLockButton,
  zwdlhItem,
  zwdlhItemHideButton,
  zwdlhItemLockButton
};

struct TZWDeListHitInfo {
  TPoint Pos;
  int Layer = -1;
  int Shape = -1;  // the index among the layer's rows
  TZWDeListHitPart Part = TZWDeListHitPart::zwdlhNone;
  TRect PartRect;  // the rectangle of the whole row
};

using TZWDeLayerManagerDrawEvent = std::function<void(TZWDeShapeBase& shape, bool& draw)>;

class ORVDRAWENGR_EXPORT TZWDeCustomLayerManager : public TZWDeCustomScrollControl {
 public:
  // Each row begins with three cells of this width, for the expand, hide and lock buttons.
  static constexpr int kCellWidth = 20;

  explicit TZWDeCustomLayerManager(QWidget* parent = nullptr);
  ~TZWDeCustomLayerManager() override;

  TZWDeCustomEditor* Editor() const { return static_cast<TZWDeCustomEditor*>(FClient.Sender()); }
  void SetEditor(TZWDeCustomEditor* value);
  // Rebuilds the list with all layers expanded.
  void UpdateLayers();
  void ExpandAll() { SetAllExpanded(true); }
  void CollapseAll() { SetAllExpanded(false); }

  TZWDeLayerManagerColors& Colors() { return FColors; }
  bool ShowPreview() const { return FShowPreview; }
  void SetShowPreview(bool value) { SetOption(FShowPreview, value); }
  // Whether a shape's text is shown after its name.
  bool ShowItemValue() const { return FShowItemValue; }
  void SetShowItemValue(bool value) { SetOption(FShowItemValue, value); }
  bool ShowSelectionIndicator() const { return FShowSelectionIndicator; }
  void SetShowSelectionIndicator(bool value) { SetOption(FShowSelectionIndicator, value); }
  // Whether OnInvisibleCheck is called.
  bool ShowInvisibleObjectState() const { return FShowInvisibleObjectState; }
  void SetShowInvisibleObjectState(bool value) { SetOption(FShowInvisibleObjectState, value); }

  // The index of the first visible row.
  int TopPosition() const { return FTopPosition; }
  void SetTopPosition(int value);
  // The position of the horizontal scroll bar, 0 to 5. It does not scroll the rows.
  int LeftPosition() const { return FLeftPosition; }
  void SetLeftPosition(int value);
  int GetVisibleItemCount() const { return Rows().RowCount(); }
  int GetVisibleItemRank(const TZWDeShapeBase& shape) const { return Rows().RankOf(shape); }
  // The layer or shape of the first visible row, null for none.
  TZWDeShapeBase* GetTopItem() const;

  // Returns the part of the list at a point in client coordinates.
  TZWDeListHitInfo HitInfo(TPoint p) const;
  // The shape whose row was hit. Null for other parts, and on a locked layer.
  TZWDeShapeBase* GetShape(const TZWDeListHitInfo& hit) const;

  // Starts renaming the layer whose caption was clicked last, or else the active one, unless it is
  // locked.
  void RenameLayer();
  virtual bool IsEditing() const { return FRenamed.Count() > 0; }
  virtual void BeginEdit(TZWDeLayer& layer);
  virtual void DoCancelEdit();
  // Renames the layer. Passes on the exception that the layer throws for an invalid name.
  virtual void DoEndEdit();

  const TPropertyTable& Published() const override;
  QSize sizeHint() const override { return {300, 210}; }

  // The context menus of the list and of shape rows. They are not owned.
  QPointer<QMenu> PopupMenu;
  QPointer<QMenu> ItemPopup;
  // Decide whether a shape's row shows the mark of a verifier, and the mark of an object that is
  // not printed.
  TZWDeLayerManagerDrawEvent OnVerifierCheck;
  TZWDeLayerManagerDrawEvent OnInvisibleCheck;
  // Drag and drop, which has to be turned on with setAcceptDrops.
  std::function<void(QDragMoveEvent&)> OnDragOver;
  std::function<void(QDropEvent&)> OnDragDrop;

 protected:
  void Paint(QPainter& painter) override;
  void ClientResized() override { UpdateScrollBars(); }
  bool CanScrollToPos(TZWDeScrollbarKind kind, int& pos) override;
  void DoScrollerPositionChanged(TZWDeScrollbarKind kind, int oldPos, int newPos) override;

  void mousePressEvent(QMouseEvent* event) override;
  void mouseDoubleClickEvent(QMouseEvent* event) override;
  void wheelEvent(QWheelEvent* event) override;
  void contextMenuEvent(QContextMenuEvent* event) override;
  void dragEnterEvent(QDragEnterEvent* event) override;
  void dragMoveEvent(QDragMoveEvent* event) override;
  void dropEvent(QDropEvent* event) override;

 private:
  // Defined in layer_manager.cpp:
  // The rows, updated to the current state of the drawing.
  TLayerRows& Rows() const;
  bool HasRows() const;
  void FollowEditor();
  // Schedules a repaint and, after the current command, an update of the scroll bars.
  void RowsChanged();
  void SetOption(bool& field, bool value);
  void SetAllExpanded(bool value);

  // Defined in layer_manager_scrolling.cpp:
  int MaxTopPosition() const;
  void Settle();
  void ScrollIntoView(int row);
  void UpdateScrollBars();
  void UpdateScrollBar(TZWDeScrollbarKind kind, int max, int page, int position);

  // Defined in layer_manager_mouse.cpp:
  void PressCaption(TZWDeLayer& layer, Qt::MouseButton button);
  void PressItem(TZWDeShapeBase& shape, Qt::KeyboardModifiers keys);

  TZWDeEditorClient FClient;
  mutable TLayerRows FRows;
  TZWDeLayerManagerColors FColors{[this] { update(); }};
  bool FShowPreview = true;
  bool FShowItemValue = true;
  bool FShowSelectionIndicator = true;
  bool FShowInvisibleObjectState = false;

  int FTopPosition = 0;
  int FLeftPosition = 0;
  int FWheelRest = 0;  // the sum of small touchpad steps that are less than a row
  QTimer FSettleTimer;
  bool FShowsSelectionNext = false;
  bool FIsSettingBars = false;

  // These notifiers observe at most one layer each, until it is destroyed.
  TZWDeShapeNotifier FPressedCaption;
  TZWDeShapeNotifier FRenamed;
  TZWDeLayerEdit* FEdit = nullptr;
};

using TZWDeLayerManager = TZWDeCustomLayerManager;

}  // namespace orv
