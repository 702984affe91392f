// The upper half of the upload dialog. It contains the list of printers, the selection of a target,
// and the settings for that target.
#pragma once

#include <QWidget>

#include "host/print_dialogs/parts/upload_rules.h"
#include "model/document/settings/layout_kinds.h"

class QBoxLayout;
class QButtonGroup;
class QCheckBox;
class QComboBox;
class QLabel;
class QLineEdit;

namespace orv {

class TFormStorage;
class TIconLabel;
class TLabelStoragePage;
class TPictureView;
class TzelObjectsDB;
struct TzelPrintQty;

class TTargetPanel : public QWidget {
  Q_OBJECT

 public:
  // Takes ownership of `printers`, which is the list of printers.
  explicit TTargetPanel(QWidget& printers);

  // Between Open and Close, the panel refers to `label`. `storage` stores the selected folders.
  void Open(TzelObjectsDB& label, const TFormStorage& storage);
  void Close(TFormStorage& storage);

  // Sets the selected printer, whose targets are offered. Null disables the selection.
  void SetPrinter(const TzelDirectPrinterDevice* printer);
  void SetMakesTemplate(bool value);

  TUploadTarget Target() const;
  TzelFileEncoding Encoding() const;
  bool IsComplete() const;
  void FillRequest(TzelPrintQty& qty) const;

 signals:
  void Edited();

 private:
  void BuildTargets(QBoxLayout& group);
  QWidget* AddRow(QLabel* caption, QWidget* field);
  QLineEdit* AddFolderRow(const char* name, QLabel* caption, QWidget*& row);
  void ListMemories(const TzelDirectPrinterDevice* printer);
  void ShowTarget();

  bool FHasDatabase = false;
  bool FMakesTemplate = false;
  // The target that the user has chosen last. It is selected again as soon as a printer offers it.
  TUploadTarget FWanted = TUploadTarget::Printer;

  QWidget* FTargetGroup;
  QButtonGroup* FTargets;
  TIconLabel* FSymbol;
  TPictureView* FPrinterPicture;
  QComboBox* FMemory;
  QLabel* FFolderCaption;
  QLineEdit* FFolder;
  QCheckBox* FFormatCard;
  QComboBox* FEncoding;
  TLabelStoragePage* FStoragePage;
  QLineEdit* FTemplateFolder;
  QWidget* FMemoryRow;
  QWidget* FFolderRow;
  QWidget* FEncodingRow;
  QWidget* FTemplateRow;
};

}  // namespace orv
