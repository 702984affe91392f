// The plug-in that lets the Open dialog read ".lbl" files, which are programs in the printers'
// language.
#pragma once

#include "packages/framework/plugins/filter_plugins.h"
#include "plugins/tools/label_import/converter.h"

namespace orv {

class TzelLegacyLabelImport : public TzelImportFilterPluginBaseClass {
  Q_OBJECT

 public:
  TzelLegacyLabelImport();

  void RegisterServices() override;
  void UnRegisterServices() override;

  // The options apply to the next imports. Resolution and colour are reset to their defaults each
  // time.
  void CustomizeOpenDialog(QWidget& options) override;
  bool ImportFile(const QString& fileName, TzelDocument& document, bool& autoClose,
                  bool isLastFile) override;

  bool HasMessages() const override { return !FConverter.Log().Lines().isEmpty(); }
  bool ShowMessages() const override { return FConverter.ShowError(); }
  QString GetMessages() const override;
  QString GetMessageDetails() const override { return FConverter.Log().Lines().join(u'\n'); }

 private:
  TZelQuillanToZelObjectsDBParser FConverter;
};

}  // namespace orv
