#include "drawing/shapes/registry/shape_registry.h"

#include <map>

#include "common/text/translate.h"

namespace orv::TZWDeRegister {
namespace {

struct Entry {
  const TZWDeShapeClass* Class;
  const char* DisplayName;
  const char* Description;
  ShapeEditor Editor;
};

struct IgnoringCase {
  bool operator()(const QString& a, const QString& b) const {
    return a.compare(b, Qt::CaseInsensitive) < 0;
  }
};

std::map<QString, Entry, IgnoringCase>& Entries() {
  static std::map<QString, Entry, IgnoringCase> entries;
  return entries;
}

Entry* Find(const QString& name) {
  const auto found = Entries().find(name);
  return found == Entries().end() ? nullptr : &found->second;
}

QString NameOf(const TZWDeShapeClass& shape) {
  return QString::fromLatin1(shape.Name);
}

}  // namespace

void RegisterShape(const TZWDeShapeClass& shape, const char* displayName, const char* description) {
  Entries().try_emplace(NameOf(shape), Entry{&shape, displayName, description, {}});
}

void UnRegisterShape(const TZWDeShapeClass& shape) {
  Entries().erase(NameOf(shape));
}

void ClearShapeList() {
  Entries().clear();
}

const TZWDeShapeClass* FindShape(const QString& name) {
  const Entry* const entry = Find(name);
  return entry ? entry->Class : nullptr;
}

QString FindShapeDisplayName(const QString& name) {
  const Entry* const entry = Find(name);
  return entry ? Tr(entry->DisplayName) : QString();
}

QString FindShapeDescription(const QString& name) {
  const Entry* const entry = Find(name);
  return entry ? Tr(entry->Description) : QString();
}

QStringList ShapeNames() {
  QStringList names;
  for (const auto& [name, entry] : Entries()) names += name;
  return names;
}

bool RegisterShapeEditor(const TZWDeShapeClass& shape, ShapeEditor editor) {
  Entry* const entry = Find(NameOf(shape));
  if (entry) entry->Editor = std::move(editor);
  return entry != nullptr;
}

ShapeEditor FindShapeEditor(const QString& name) {
  const Entry* const entry = Find(name);
  return entry ? entry->Editor : ShapeEditor();
}

}  // namespace orv::TZWDeRegister
