#include "packages/aux/script_merge/merge/script_merge.h"

#include <QDir>

#include "common/files/text_encoding.h"
#include "common/text/translate.h"
#include "packages/aux/script_merge/parser/objects_parser.h"
#include "packages/framework/documents/document.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

QString WithDelimiter(const QString& folder) {
  return folder.isEmpty() || folder.endsWith(u'/') ? folder : folder + u'/';
}

}  // namespace

TzelCurrentMergeInfos& TzelBasicScriptMergeCustom::NewLayoutInfos() {
  return FLayouts.emplace_back(
      TzelCurrentMergeInfos{.Height = DefaultLayoutHeight,
                            .Width = DefaultLayoutWidth,
                            .PageHeight = DefaultLayoutHeight + DefaultGap,
                            .PageWidth = DefaultLayoutWidth + DefaultWidthGap});
}

void TzelBasicScriptMergeCustom::ClearLayoutInfos() {
  FLayouts.clear();
  FIndex = -1;
}

TzelCurrentMergeInfos& TzelBasicScriptMergeCustom::Editable() {
  while (std::ssize(FLayouts) <= FIndex) NewLayoutInfos();
  return FLayouts.at(FIndex);
}

QString TzelBasicScriptMergeCustom::GetScriptCompleteFilename() const {
  const QString& name = Current().ScriptName;
  return WithDelimiter(ScriptPath) + name +
         (QFileInfo(name).suffix().isEmpty() ? u".bas"_s : QString());
}

bool TzelBasicScriptMergeCustom::GetZelObjectsDB(TzelDocument& document) {
  const TzelCurrentMergeInfos& job = Current();
  CreateZelObjectsDBTranslator();
  if (!FParser) {
    ReportError(OnError, Tr("There is no parser for this kind of script"));
    return false;
  }
  TzelObjectsDB& label = document.ObjectsDB();
  label.SetFileName(job.ScriptName);
  FParser->SetDocument(&document);
  FParser->LayoutHeight = job.Height;
  FParser->LayoutWidth = job.Width;
  {
    TzelLayoutProperties& layout = label.LayoutProperties();
    const TItemUpdate update(layout);
    layout.SetHeight(job.Height);
    layout.SetWidth(job.Width);
    layout.SetPageHeight(job.PageHeight);
    layout.SetPageWidth(job.PageWidth);
  }
  label.UpdateLayersSize();
  TranslateCurrent();
  return !FParser->TranslationError();
}

void TzelBasicScriptMergeCustom::CreateZelObjectsDBTranslator() {
  FParser = CreateScriptParser();
  if (!FParser) return;
  static_cast<TScriptParserSettings&>(*FParser) = *this;
  FParser->LogosPath = WithDelimiter(LogosPath);
  FParser->OnVarNotFound = OnMergeVarNotFound;
  if (auto* const parser = dynamic_cast<TZelBasicScriptToObjectsDBParser*>(FParser.get())) {
    parser->VarTextColor = VarTextColor;
    parser->FixedTextColor = FixedTextColor;
  }
  if (OnParserCreate) OnParserCreate(*FParser);
  if (!OnGetConfigFile) return;
  OnGetConfigFile(*FParser, FParser->ConfigFileName);
  if (!FParser->ConfigFileName.isEmpty()) FParser->ReadConfigFile();
}

void TzelBasicScriptMergeCustom::TranslateCurrent() {
  TzelCurrentMergeInfos& job = Editable();
  if (auto* const parser = dynamic_cast<TZelCustomBasicParser*>(FParser.get()))
    parser->SetInstructionFileName(InstructionFileName);
  job.ScriptKind = FParser->GetKindOfScript();

  const std::optional<QString> script = LoadScriptFromFile ? ReadScriptFile() : job.ScriptContent;
  if (!script)
    return FParser->Fail(QString::asprintf(gettext("Script file %s not found"),
                                           qUtf8Printable(GetScriptCompleteFilename())));
  if (script->isEmpty()) return FParser->Fail(Tr("Script is empty"));
  if (const QString result = FParser->Translate(*script); !result.isEmpty())
    job.ScriptContent = result;
}

std::optional<QString> TzelBasicScriptMergeCustom::ReadScriptFile() const {
  QFile file(GetScriptCompleteFilename());
  const bool leadsOut =
      !ScriptPath.isEmpty() && QDir::cleanPath(u"./"_s + Current().ScriptName).startsWith(u"../"_s);
  if (leadsOut || !QFileInfo(file).isFile() || !file.open(QIODevice::ReadOnly)) return {};
  const QByteArray bytes = file.readAll();
  return DecodeText(bytes, DetectEncoding(bytes));
}

}  // namespace orv
