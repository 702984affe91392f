// The upper half of the upload dialog: the choice of a target beside the list of printers, and
// below them what that target needs to know.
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
  // Takes ownership of `printers`, the list of printers.
  explicit TTargetPanel(QWidget& printers);

  // Between Open and Close the panel refers to `label`. `storage` keeps the chosen folders.
  void Open(TzelObjectsDB& label, const TFormStorage& storage);
  void Close(TFormStorage& storage);

  // The selected printer, whose targets are offered; null disables the choice.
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
