// The plug-ins that add file types to the Open and the Save dialog.
#pragma once

#include <QObject>

namespace orv {

class TzelDocument;

class IZelImportFilterPlugin {
 public:
  // Each time its file type is chosen: puts its controls into the empty area below the file name.
  virtual void CustomizeOpenDialog(QWidget& /*options*/) {}
  // Fills the new document. Sets `autoClose` when that is to be closed afterwards.
  virtual bool ImportFile(const QString& fileName, TzelDocument& document, bool& autoClose,
                          bool isLastFile) = 0;

  // What the last import has to report, and whether the user is to see it.
  virtual bool HasMessages() const = 0;
  virtual bool ShowMessages() const = 0;
  virtual QString GetMessages() const = 0;
  virtual QString GetMessageDetails() const = 0;

 protected:
  ~IZelImportFilterPlugin() = default;
};

class IZelExportFilterPlugin {
 public:
  virtual bool HasOptions() const { return false; }
  // Once for each opening of the dialog, which owns the sheet: puts its controls there.
  virtual void CreateOptionsTab(QWidget& /*sheet*/, bool& /*noOptions*/) {}
  // The dialog closes with its file type chosen: takes the values of those controls.
  virtual void OnCloseDialog(QWidget* /*sheet*/) {}
  virtual bool ExportFile(TzelDocument& document, const QString& fileName) = 0;

 protected:
  ~IZelExportFilterPlugin() = default;
};

}  // namespace orv

Q_DECLARE_INTERFACE(orv::IZelImportFilterPlugin, "{1A5A296C-FE1D-449A-8B81-E37807BBD95B}")
Q_DECLARE_INTERFACE(orv::IZelExportFilterPlugin, "{5B1FDC8C-AEA3-4F6D-8BA4-E91A05018E4F}")
