// Lists the published properties of one object by category and edits them in place. Its events
// stand in inspector_events.h.
//
// It does not own the object. A shape that is destroyed leaves the inspector by itself; any other
// object has to be taken out before it goes. For the user-interface thread.
#pragma once

#include <QTreeView>

#include "drawing/changes/shape_notifier.h"
#include "drawing/controls/inspector/editor_link.h"
#include "drawing/controls/inspector/inspector_events.h"

namespace orv {

class TInspectorDelegate;
class TInspectorModel;

class ORVDRAWENGR_EXPORT TzelInspector : public QTreeView, public TInspectorEvents {
 public:
  explicit TzelInspector(QWidget* parent = nullptr);
  ~TzelInspector() override;

  TPublisher* GetInspComp() const;
  // Accepts an open edit and makes all rows anew. Null empties the inspector.
  void SetInspComp(TPublisher* object);
  // Shows the present values. Those of a shape follow its changes by themselves.
  void Refresh() { viewport()->update(); }

  // Properties of this class get an edit with a button, which the owner connects in OnCreateEditor.
  void RegisterClassForButtonEditor(const QString& className);
  void SetCategoryFont(const QFont& value);
  void SetCategoryBrush(TColor value);

  // The value cell of a property, named as in "Margins.Left"; invalid when it has no row.
  QModelIndex FindNode(const QString& path) const;
  // The object or part whose property a row shows; null for a category and for a part that is gone.
  TPublisher* ObjectOf(const QModelIndex& node) const;
  // Opens the editor of a row, if it has one.
  void EditNode(const QModelIndex& node);
  // Null while nothing is edited.
  QWidget* Editor() const;
  // In OnCreateEditor: the focus has merely reached the row, and the user has not asked to edit it.
  bool IsPassing() const { return FIsPassing; }
  void EndEditNode();
  void CancelEditNode();

  bool CommitEditOnDestroy = true;

 protected:
  void currentChanged(const QModelIndex& current, const QModelIndex& previous) override;
  void closeEditor(QWidget* editor, QAbstractItemDelegate::EndEditHint hint) override;
  void mousePressEvent(QMouseEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;
  void resizeEvent(QResizeEvent* event) override;

 private:
  void Show(TPublisher* object);
  void MoveTo(const QModelIndex& node);

  TInspectorModel* FModel;
  TInspectorDelegate* FDelegate;
  TZWDeShapeNotifier FNotifier;
  QPersistentModelIndex FEdited;
  bool FIsPressing = false;
  bool FIsPassing = false;
  double FNameShare = 0.58;  // of the width
};

}  // namespace orv
