// Opening, importing, saving and exporting documents, with the dialogs that these need.
#pragma once

#include <QString>

class QObject;
class QWidget;

namespace orv {

class THostSettings;
class TzelAppServices;
class TzelDocument;
class TzelDocuments;

class TDocumentCommands {
 public:
  TDocumentCommands(QWidget& window, TzelDocuments& documents, TzelAppServices& services,
                    THostSettings& settings);

  // Lets the user choose files. The default folder is that of the active document. Returns whether
  // the last file has become the active document.
  bool Open(const QString& folder = {});
  // Imports the file as a new document. Null when that fails, or when the plug-in is no import
  // filter.
  TzelDocument* Import(QObject& plugin, const QString& fileName, bool isLastFile);

  // Save and SaveAs return whether the document was saved as a label.
  bool Save(TzelDocument& document);
  bool SaveAs(TzelDocument& document);

 private:
  QWidget& FWindow;
  TzelDocuments& FDocuments;
  TzelAppServices& FServices;
  THostSettings& FSettings;
};

}  // namespace orv
