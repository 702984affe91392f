#include "plugins/tools/label_import/import_plugin.h"

#include <QApplication>
#include <QCheckBox>
#include <QFileInfo>
#include <QGroupBox>
#include <QHBoxLayout>

#include "common/threads/waiter.h"
#include "packages/framework/controls/choice_list.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/interfaces/services.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

constexpr TPluginIdentity kIdentity{.ID = "orv.zelwerk.LegacyLabelImport",
                                    .Name = "LegacyLabelImport",
                                    .GUID = "{28C1CC8B-0498-4A97-B387-9E47B1FB2722}",
                                    .Description = N_("Import LBL printed labels"),
                                    .IconName = "document-import"};

constexpr const char* kCharSets[] = {N_("csAnsi"), N_("csUnicode"), N_("csUnicodeBigEndian"),
                                     N_("csUtf8")};
constexpr const char* kResolutions[] = {N_("200 dpi"), N_("300 dpi"), N_("600 dpi")};

QStringList Filters() {
  return {QString::fromLatin1(N_("Quillan files (*.lbl)|*.lbl"))};
}

QHBoxLayout& AddGroup(QHBoxLayout& row, const char* title) {
  auto* const group = new QGroupBox;
  SetText(*group, title, "title");
  row.addWidget(group);
  return *new QHBoxLayout(group);
}

QCheckBox& AddSwitch(QHBoxLayout& row, const char* caption, bool& value) {
  auto* const box = new QCheckBox;
  SetText(*box, caption);
  box->setChecked(value);
  QObject::connect(box, &QCheckBox::toggled, [&value](bool on) { value = on; });
  row.addWidget(box);
  return *box;
}

template <typename Enum>
QComboBox& AddChoice(QHBoxLayout& row, std::span<const char* const> names, Enum& value) {
  auto* const list = new QComboBox;
  SetChoices(*list, names);
  list->setCurrentIndex(static_cast<int>(value));
  QObject::connect(list, &QComboBox::activated,
                   [&value](int index) { value = static_cast<Enum>(index); });
  row.addWidget(list);
  return *list;
}

}  // namespace

TzelLegacyLabelImport::TzelLegacyLabelImport() : TzelImportFilterPluginBaseClass(kIdentity) {}

void TzelLegacyLabelImport::RegisterServices() {
  Service<IZelImportFilterServices>()->RegisterImportFilter(*this, Filters());
}

void TzelLegacyLabelImport::UnRegisterServices() {
  Service<IZelImportFilterServices>()->UnRegisterImportFilter(*this, Filters());
}

void TzelLegacyLabelImport::CustomizeOpenDialog(QWidget& options) {
  FConverter.Initialize();
  auto* const row = new QHBoxLayout(&options);
  row->setContentsMargins({});

  QHBoxLayout& encoding = AddGroup(*row, N_("Encoding"));
  QCheckBox& detect =
      AddSwitch(encoding, N_("Auto detect encoding"), FConverter.AutoDetectEncoding);
  QComboBox& charSets = AddChoice(encoding, kCharSets, FConverter.QuillanStreamCharset);
  charSets.setDisabled(detect.isChecked());
  connect(&detect, &QCheckBox::toggled, &charSets, &QWidget::setDisabled);

  QHBoxLayout& printer = AddGroup(*row, N_("Written for"));
  AddChoice(printer, kResolutions, FConverter.SourcePrinterResolution);
  AddSwitch(printer, N_("Color printer"), FConverter.IsColorPrinter);
  row->addStretch();
}

bool TzelLegacyLabelImport::ImportFile(const QString& fileName, TzelDocument& document,
                                       bool& autoClose, bool /*isLastFile*/) {
  FConverter.ClearLog();
  const auto read = [fileName]() -> std::optional<QByteArray> {
    if (!QFileInfo(fileName).isFile()) return std::nullopt;
    QFile file(fileName);
    if (!file.open(QFile::ReadOnly)) throw Ezel(file.errorString());
    return file.readAll();
  };
  const std::optional<QByteArray> program = AwaitWorker(kReadingFile, read).get();
  if (!program) {
    ShowError(QApplication::activeWindow(),
              Formatted(N_("Filename %s could not be found"), fileName));
    return false;
  }
  FConverter.Translate(*program, fileName, document, GetPluginUserIniFileName());
  autoClose = FConverter.AutoClose();
  return true;
}

QString TzelLegacyLabelImport::GetMessages() const {
  return FConverter.Log().ErrorSummary() + u'\n' +
         Tr("The details quote each line that needs your attention. Counters, dates and "
            "calculations of the printer are not converted: link the objects of these lines to "
            "new counters, dates or formulas.");
}

}  // namespace orv
