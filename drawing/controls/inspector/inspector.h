// A tree view that lists the published properties of an object by category and edits them in place.
// Its events are in inspector_events.h.
//
// It does not own the object. A shape that is destroyed disappears from the inspector
// automatically; other objects have to be removed with SetInspComp first. For the user-interface
// thread only.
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
  // Commits an open edit and lists the properties of another object. Null clears the inspector.
  void SetInspComp(TPublisher* object);
  // Shows the current values. The inspector does this itself when a shape changes.
  void Refresh();

  // Gives properties of this class an editor with a button, whose click the owner handles in
  // OnCreateEditor.
  void RegisterClassForButtonEditor(const QString& className);
  void SetCategoryFont(const QFont& value);
  void SetCategoryBrush(TColor value);

  // The value cell of a property with a path such as "Margins.Left". Invalid when it has no row.
  QModelIndex FindNode(const QString& path) const;
  // The object whose property a row shows: the inspected one, or a part of it. Null for a category,
  // and for a part that no longer exists.
  TPublisher* ObjectOf(const QModelIndex& node) const;
  // Opens the editor of a row, if it has one.
  void EditNode(const QModelIndex& node);
  // The open in-place editor, null for none.
  QWidget* Editor() const;
  // For handlers of OnCreateEditor: true when the row has only received the focus, and the user has
  // not asked to edit it.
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
  double FNameShare = 0.58;  // the name column's share of the width
};

}  // namespace orv
