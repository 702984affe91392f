#include "packages/aux/script_merge/parser/script_parser.h"

#include "common/files/host_path.h"
#include "drawing/editor/editor.h"
#include "packages/aux/script_merge/parser/merge_utils.h"
#include "packages/framework/documents/document.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

void ReadProperties(TPublisher& object, pugi::xml_node node);

// Replaces the profiles of a list by the child elements of the node. Returns false if the object is
// not such a list.
template <typename Profile>
bool ReadItems(TPublisher& object, pugi::xml_node node) {
  auto* const list = dynamic_cast<TzelLaserProfiles<Profile>*>(&object);
  if (!list) return false;
  list->Clear();
  for (const pugi::xml_node item : node.children("o")) ReadProperties(list->Add(), item);
  return true;
}

// Converts a script's value to the text of a published property. Enumerators can be written as
// numbers, and real numbers with a decimal comma.
QString AsPublished(const TPublishedProperty& property, const QString& text) {
  bool isNumber = false;
  const size_t ordinal = text.toUInt(&isNumber);
  if (property.Kind == TTypeKind::tkEnumeration && isNumber && ordinal < property.Members.size())
    return QString::fromLatin1(property.Members[ordinal]);
  return property.Kind == TTypeKind::tkFloat ? TzelMergeUtils::SetDecimalSeparator(text) : text;
}

// Reads the published properties from the child elements with their names. If an element is missing
// or invalid, the property remains unchanged.
void ReadProperties(TPublisher& object, pugi::xml_node node) {
  if (ReadItems<TzelFLLaserProfile>(object, node) || ReadItems<TzelDPLLaserProfile>(object, node))
    return;
  for (const pugi::xml_node child : node) {
    const TPublishedProperty* const property =
        object.Published().Find(QString::fromUtf8(child.name()));
    if (!property) continue;
    if (property->Kind != TTypeKind::tkClass) {
      property->SetText(object,
                        AsPublished(*property, QString::fromUtf8(child.child_value()).trimmed()));
    } else if (auto* const part = property->Get(object).value<TPublisher*>()) {
      ReadProperties(*part, child);
    }
  }
}

template <typename Params>
void ReadProfiles(std::vector<std::unique_ptr<Params>>& list, pugi::xml_node job) {
  if (!job.child("Profiles")) return;
  list.clear();
  for (const pugi::xml_node item : job.child("Profiles").children("o"))
    ReadProperties(*list.emplace_back(std::make_unique<Params>(nullptr)), item);
}

}  // namespace

void ReportError(const TOnTransformError& handler, const QString& message) {
  using enum TzelLogMethod;
  if (handler) handler(message, 0, {Console, Service, File}, TzelKindOfLogMessage::Error);
}

QStringList ScriptLines(QString script) {
  return script.replace(u"\r\n"_s, u"\n"_s).replace(u'\r', u'\n').split(u'\n');
}

QString TZelCustomScriptParser::Translate(const QString& script) {
  QStringList lines = ScriptLines(script);
  return Translate(lines);
}

void TZelCustomScriptParser::Fail(const QString& message) {
  FTranslationError = true;
  ReportError(OnError, message);
}

void TZelCustomScriptParser::ReadConfigFile() {
  pugi::xml_document file;
  if (!file.load_file(HostPath(ConfigFileName).c_str())) return;
  const pugi::xml_node root = file.child("Laser_Configuration").child("Laser_Configuration");
  ReadProfiles(FLParams, root.child("FL_Job"));
  ReadProfiles(DPLParams, root.child("DPL_Job"));
}

void TZelCustomScriptParser::PrepareTranslation() {
  FLockedEditor =
      FDocument ? dynamic_cast<TZWDeCustomEditor*>(FDocument->ObjectsDB().GetSurface()) : nullptr;
  if (!FLockedEditor) return;
  FLockedEditor->BeginUndoLock();
  FLockedEditor->BeginUpdate();
}

void TZelCustomScriptParser::EndOfTranslation(bool error, QString&) {
  FTranslationError = error;
  if (TZWDeCustomEditor* const editor = std::exchange(FLockedEditor, nullptr)) {
    editor->EndUndoLock();
    editor->EndUpdate();
  }
}

}  // namespace orv
