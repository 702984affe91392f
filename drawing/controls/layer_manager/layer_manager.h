// The list of an editor's layers and their shapes, in which the user hides, locks and selects them,
// and renames layers. It follows the editor, which it does not own and which may go first. For the
// user-interface thread.
#pragma once

#include <QMenu>
#include <QPointer>

#include "drawing/controls/layer_manager/layer_manager_colors.h"
#include "drawing/controls/layer_manager/layer_rows.h"
#include "drawing/editor/editor.h"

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
  int Shape = -1;  // among the layer's rows
  TZWDeListHitPart Part = TZWDeListHitPart::zwdlhNone;
  TRect PartRect;  // the whole row
};

using TZWDeLayerManagerDrawEvent = std::function<void(TZWDeShapeBase& shape, bool& draw)>;

class ORVDRAWENGR_EXPORT TZWDeCustomLayerManager : public TZWDeCustomScrollControl {
 public:
  // Each row begins with three cells of this width: for folding, hiding and locking.
  static constexpr int kCellWidth = 20;

  explicit TZWDeCustomLayerManager(QWidget* parent = nullptr);
  ~TZWDeCustomLayerManager() override;

  TZWDeCustomEditor* Editor() const { return static_cast<TZWDeCustomEditor*>(FClient.Sender()); }
  void SetEditor(TZWDeCustomEditor* value);
  // Lists everything anew, expanded.
  void UpdateLayers();
  void ExpandAll() { SetAllExpanded(true); }
  void CollapseAll() { SetAllExpanded(false); }

  TZWDeLayerManagerColors& Colors() { return FColors; }
  bool ShowPreview() const { return FShowPreview; }
  void SetShowPreview(bool value) { SetOption(FShowPreview, value); }
  // The text of a shape behind its name.
  bool ShowItemValue() const { return FShowItemValue; }
  void SetShowItemValue(bool value) { SetOption(FShowItemValue, value); }
  bool ShowSelectionIndicator() const { return FShowSelectionIndicator; }
  void SetShowSelectionIndicator(bool value) { SetOption(FShowSelectionIndicator, value); }
  // Whether OnInvisibleCheck is asked.
  bool ShowInvisibleObjectState() const { return FShowInvisibleObjectState; }
  void SetShowInvisibleObjectState(bool value) { SetOption(FShowInvisibleObjectState, value); }

  // The first row that shows.
  int TopPosition() const { return FTopPosition; }
  void SetTopPosition(int value);
  // From 0 to 5. It moves only the scroll bar.
  int LeftPosition() const { return FLeftPosition; }
  void SetLeftPosition(int value);
  int GetVisibleItemCount() const { return Rows().RowCount(); }
  int GetVisibleItemRank(const TZWDeShapeBase& shape) const { return Rows().RankOf(shape); }
  // The layer or shape of the first row, null for none.
  TZWDeShapeBase* GetTopItem() const;

  // In client coordinates.
  TZWDeListHitInfo HitInfo(TPoint p) const;
  // Null unless a shape's row was hit, and on a locked layer.
  TZWDeShapeBase* GetShape(const TZWDeListHitInfo& hit) const;

  // Renames the layer whose caption was pressed last, or else the active one, unless it is locked.
  void RenameLayer();
  virtual bool IsEditing() const { return FRenamed.Count() > 0; }
  virtual void BeginEdit(TZWDeLayer& layer);
  virtual void DoCancelEdit();
  // Passes on what the layer throws for a name that it refuses.
  virtual void DoEndEdit();

  const TPropertyTable& Published() const override;
  QSize sizeHint() const override { return {300, 210}; }

  // Not owned. The second is for the rows of shapes.
  QPointer<QMenu> PopupMenu;
  QPointer<QMenu> ItemPopup;
  // Whether a shape gets the mark of a verifier, and that of an object that is not printed.
  TZWDeLayerManagerDrawEvent OnVerifierCheck;
  TZWDeLayerManagerDrawEvent OnInvisibleCheck;
  // With setAcceptDrops.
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
  // layer_manager.cpp
  // As the drawing is now.
  TLayerRows& Rows() const;
  bool HasRows() const;
  void FollowEditor();
  // Paints anew and, once the present command is through, sets the scroll bars.
  void RowsChanged();
  void SetOption(bool& field, bool value);
  void SetAllExpanded(bool value);

  // layer_manager_scrolling.cpp
  int MaxTopPosition() const;
  void Settle();
  void ScrollIntoView(int row);
  void UpdateScrollBars();
  void UpdateScrollBar(TZWDeScrollbarKind kind, int max, int page, int position);

  // layer_manager_mouse.cpp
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
  int FWheelRest = 0;  // of a touchpad's small steps
  QTimer FSettleTimer;
  bool FShowsSelectionNext = false;
  bool FIsSettingBars = false;

  // Each holds one layer or none, and lets it go when that is destroyed.
  TZWDeShapeNotifier FPressedCaption;
  TZWDeShapeNotifier FRenamed;
  TZWDeLayerEdit* FEdit = nullptr;
};

using TZWDeLayerManager = TZWDeCustomLayerManager;

}  // namespace orv
