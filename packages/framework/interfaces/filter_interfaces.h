// The plug-ins that add file types to the Open and the Save dialog.
#pragma once

#include <QObject>

namespace orv {

class TzelDocument;

class IZelImportFilterPlugin {
 public:
  // Called each time the user chooses this plug-in's file type: adds its controls to the empty area
  // below the file name.
  virtual void CustomizeOpenDialog(QWidget& /*options*/) {}
  // Fills the new document from the file. Sets `autoClose` when the document is to be closed
  // afterwards.
  virtual bool ImportFile(const QString& fileName, TzelDocument& document, bool& autoClose,
                          bool isLastFile) = 0;

  // The messages of the last import, and whether the user is to see them.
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
  // Called once for each dialog, which owns `sheet`: adds the plug-in's controls to it.
  virtual void CreateOptionsTab(QWidget& /*sheet*/, bool& /*noOptions*/) {}
  // Called when the dialog closes with this plug-in's file type chosen: reads the controls' values.
  virtual void OnCloseDialog(QWidget* /*sheet*/) {}
  virtual bool ExportFile(TzelDocument& document, const QString& fileName) = 0;

 protected:
  ~IZelExportFilterPlugin() = default;
};

}  // namespace orv

Q_DECLARE_INTERFACE(orv::IZelImportFilterPlugin, "{1A5A296C-FE1D-449A-8B81-E37807BBD95B}")
Q_DECLARE_INTERFACE(orv::IZelExportFilterPlugin, "{5B1FDC8C-AEA3-4F6D-8BA4-E91A05018E4F}")
