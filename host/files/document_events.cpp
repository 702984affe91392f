#include "host/files/document_events.h"

#include "common/text/translate.h"
#include "model/objects/sources/printed_data.h"
#include "model/objects/text/text.h"
#include "model/objects/text_check.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/interfaces/host_interface.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/messages/host_message.h"
#include "packages/framework/plugins/standard_services.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

// Collects an error, which is shown after loading.
void ReportLoadError(IZelHostAppInterface& host, const QString& text,
                     const char* title = N_("Error during loading")) {
  PostMessage(host.GetMainHandle(), {WM_HOSTSHOWWARNING, TTaskMsgRec{Tr(title), text}});
  host.LogKind(host.GetMainHandle(), text, 0, TzelKindOfLogMessage::Error);
}

bool AcceptsVersion(QWidget* window, const TzelDocument& document,
                    const TzelHostIdentity& savedBy) {
  const TzelHostIdentity own = SuiteVersion();
  if (std::tie(savedBy.HostVerMaj, savedBy.HostVerMin) <= std::tie(own.HostVerMaj, own.HostVerMin))
    return true;
  const QString question = QString::asprintf(
      gettext(
          "The file \"%s\" was saved with a newer version (version %d.%d), new functionalities "
          "will be lost and you can encounter unexpected behaviors.\r\nDo you want to continue?"),
      qUtf8Printable(document.GetFilename()), savedBy.HostVerMaj, savedBy.HostVerMin);
  return ShowTaskDialog(window, {.Title = Tr("Version check"),
                                 .Content = question,
                                 .Icon = QMessageBox::Warning,
                                 .Buttons = QMessageBox::Yes | QMessageBox::No}) ==
         TModalResult::mrYes;
}

void ShowOpenMessage(QWidget* window, TzelDocument& document) {
  const TzelLayoutProperties& layout = document.ObjectsDB().LayoutProperties();
  if (!layout.ShowOpenMessage() || layout.OpenMessage().isEmpty()) return;
  ShowTaskDialog(window, {.Title = document.DisplayName(),
                          .Instruction = Tr("Message"),
                          .Content = layout.OpenMessage(),
                          .AutoCloseAfter = std::chrono::seconds(layout.MessageTimeout())});
}

// Reports missing fonts and database columns. This happens only once for each label, because the
// label is then used with substitutes.
void ReportMissing(IZelHostAppInterface& host, TzelDocument& document) {
  QStringList lines;
  if (const QStringList fonts = MissingFonts(document.ObjectsDB()); !fonts.isEmpty())
    lines += Tr("This computer lacks these fonts, and others stand in for them: %1")
                 .arg(fonts.join(u", "));
  QStringList columns;
  for (const auto& [column, object] : MissingColumns(document.ObjectsDB()))
    columns += u"%1 (%2)"_s.arg(column, object);
  if (!columns.isEmpty())
    lines += Tr("The records lack these columns, so what follows them prints nothing: %1")
                 .arg(columns.join(u", "));
  if (lines.isEmpty()) return;
  lines.prepend(u'"' + document.DisplayName() + u'"');
  ReportLoadError(host, lines.join(u"\r\n"), N_("Warning"));
}

}  // namespace

void AnswerDocumentEvents(TzelDocuments& documents, IZelHostAppInterface& host,
                          IZelKeyWordWizardServices& keywords) {
  documents.OnLoadObjectError = [&](TzelDocument& document, TZWDeShapeBase* object,
                                    const QString& message) {
    if (object) {
      return ReportLoadError(
          host, QString::asprintf(gettext("\"%s\"\r\nObject \"%s\"\r\n%s"),
                                  qUtf8Printable(document.DisplayName()),
                                  qUtf8Printable(object->Name()), qUtf8Printable(message)));
    }
    const bool isOpen = std::ranges::count(documents.Items(), &document) > 0;
    ReportLoadError(host, u"\"%1\"\r\n%2"_s.arg(document.DisplayName(), message),
                    isOpen ? N_("Database error") : N_("Error during loading"));
  };
  documents.OnLoadStepError = [&host](TzelDocument& document, int step, const QString& message) {
    ReportLoadError(host, QString::asprintf(gettext("\"%s\"\r\nStep: %d\r\n%s"),
                                            qUtf8Printable(document.DisplayName()), step,
                                            qUtf8Printable(message)));
  };
  documents.OnVersionCheck = [&host](TzelDocument& document, const TzelHostIdentity& savedBy) {
    return AcceptsVersion(host.GetMainHandle(), document, savedBy);
  };
  documents.OnDocumentLoaded = [&host](TzelDocument& document) {
    ReportMissing(host, document);
    ShowOpenMessage(host.GetMainHandle(), document);
  };
  documents.OnFileNotFound = [&host](const QString& fileName) { ShowFileNotFound(host, fileName); };
  documents.OnKeyWordCheck = [&keywords](TZWDeShapeBase& object, const QString& word) {
    const auto* const text = dynamic_cast<const TzelText*>(&object);
    return text && keywords.IsKeyword(word, text->GetUseGlobalSettingsForKeyWord(),
                                      text->KeyWordLanguages());
  };
  documents.OnKeyWordFormat = [&keywords](TzelTextFormatting& formatting) {
    keywords.GetKeywordGlobalFormat(formatting);
  };
}

QString NotFoundText(const QString& fileName) {
  return QString::asprintf(gettext("Unable to open the file %s\r\nThe file doesn't exist!"),
                           qUtf8Printable(fileName));
}

void ShowFileNotFound(IZelHostAppInterface& host, const QString& fileName) {
  ShowTaskDialog(host.GetMainHandle(), {.Title = Tr("Loading file"),
                                        .Content = NotFoundText(fileName),
                                        .Icon = QMessageBox::Critical});
}

}  // namespace orv
