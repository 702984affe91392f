// Connects an in-place editor control to a cell of a tree view, for one edit. The control owns its
// link, and the tree view destroys the control some time after the edit has ended.
#pragma once

#include <QModelIndex>
#include <QWidget>

#include "drawing/controls/inspector/edits/button_edit.h"
#include "drawing/controls/inspector/edits/combo_edit.h"
#include "drawing/controls/inspector/edits/dialog_edits.h"
#include "drawing/controls/inspector/edits/num_edit.h"

namespace orv {

enum class TZel_VSTEditorType {
  etNone,
  etStringEditor,
  etPwdEditor,
  etButtonEditor,
  etComboEditor,
  etNumEditor,
  etCurrencyEditor,
  etDateTimeEditor,
  etFilenameEditor,
  etDirectoryEditor,
  etColorEditor,
  etZelFontEditor,
  etZWDeFontEditor,
  etShapePenEditor,
  etShapeBrushEditor,
  etPictureEditor
};

class ORVDRAWENGR_EXPORT TzelVTCustomEditorLink : public QObject {
 public:
  // The link of an editor control, null for other widgets.
  static TzelVTCustomEditorLink* Of(const QObject& edit);

  QWidget& Edit() const { return FEdit; }
  TZel_VSTEditorType EditType() const { return FEditType; }
  bool DroppedDown() const { return FValue.DroppedDown(); }

  // Sets the cell's text in the control. Changes by OnPrepareEdit do not count as modifications.
  void PrepareEdit(const QModelIndex& node);
  // Sets the cell's text again if it has changed, such as by undo. What the user has typed stays.
  void RefreshEdit(const QModelIndex& node);
  // Writes the value to the cell, but only if the user has changed it.
  void EndEdit(QAbstractItemModel& model, const QModelIndex& node);
  // Places the control over its cell: at least 30 pixels wide, and inside the tree view.
  void SetBounds(QRect cell, Qt::Alignment alignment);

  std::function<void(TzelVTCustomEditorLink& sender, const QModelIndex& node)> OnPrepareEdit;

 protected:
  template <typename Control>
  TzelVTCustomEditorLink(Control* edit, TZel_VSTEditorType type)
      : QObject(edit), FEdit(*edit), FValue(*edit), FEditType(type) {}

  virtual QVariant EditedValue() const { return FValue.GetText(); }

 private:
  QWidget& FEdit;
  IzelCustomVTEdit& FValue;
  TZel_VSTEditorType FEditType;
  QString FPrepared;  // the cell's text that the control has shown first
};

template <typename Control, TZel_VSTEditorType Type>
class TEditorLinkOf : public TzelVTCustomEditorLink {
 public:
  explicit TEditorLinkOf(QWidget* tree) : TzelVTCustomEditorLink(new Control(tree), Type) {}
  Control& Edit() const { return static_cast<Control&>(TzelVTCustomEditorLink::Edit()); }
};

using TzelVTStringEditorLink = TEditorLinkOf<Tzel_MFEdit, TZel_VSTEditorType::etStringEditor>;
using TzelVTNumEditorLink = TEditorLinkOf<Tzel_MFNumEdit, TZel_VSTEditorType::etNumEditor>;
using TzelVTButtonEditorLink = TEditorLinkOf<Tzel_MFButtonEdit, TZel_VSTEditorType::etButtonEditor>;
using TzelVTPictureEditorLink =
    TEditorLinkOf<Tzel_MFPictureEdit, TZel_VSTEditorType::etPictureEditor>;

// A link for a combo box. It writes the index of the chosen item, since the text may be a
// translation.
class ORVDRAWENGR_EXPORT TzelVTComboEditorLink
    : public TEditorLinkOf<Tzel_MFComboEdit, TZel_VSTEditorType::etComboEditor> {
 public:
  using TEditorLinkOf::TEditorLinkOf;

  void SetItems(const QStringList& items);
  int ItemIndex() const { return Edit().currentIndex(); }
  void SetItemIndex(int value) { Edit().setCurrentIndex(value); }

 protected:
  QVariant EditedValue() const override { return ItemIndex(); }
};

}  // namespace orv
