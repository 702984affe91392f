// Paints the cells of an inspector, and creates and prepares the editor of a row.
#pragma once

#include <QStyledItemDelegate>

#include "drawing/controls/inspector/editor_link.h"
#include "drawing/controls/inspector/property_row.h"

namespace orv {

class TInspectorDelegate : public QStyledItemDelegate {
 public:
  TInspectorDelegate(const TInspectorEvents& events, QObject* parent)
      : QStyledItemDelegate(parent), FEvents(events) {}

  void paint(QPainter* painter, const QStyleOptionViewItem& option,
             const QModelIndex& index) const override;
  QSize sizeHint(const QStyleOptionViewItem& option, const QModelIndex& index) const override;
  QWidget* createEditor(QWidget* parent, const QStyleOptionViewItem& option,
                        const QModelIndex& index) const override;
  void setEditorData(QWidget* editor, const QModelIndex& index) const override;
  void setModelData(QWidget* editor, QAbstractItemModel* model,
                    const QModelIndex& index) const override;
  void updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem& option,
                            const QModelIndex& index) const override;

  QStringList ButtonEditorClasses;
  std::optional<QFont> CategoryFont;  // empty for the tree's own font in bold
  TColor CategoryColor{13940893};

 protected:
  void initStyleOption(QStyleOptionViewItem* option, const QModelIndex& index) const override;
  bool eventFilter(QObject* editor, QEvent* event) override;

 private:
  TzelVTCustomEditorLink* NewLink(const TPublishedProperty& property, QWidget* parent) const;
  void PrepareEditor(TzelVTCustomEditorLink& link, const TPropertyData& row) const;

  const TInspectorEvents& FEvents;
};

}  // namespace orv
