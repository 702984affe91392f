#include "model/document/prompts/choice_list.h"

#include "common/files/text_encoding.h"
#include "drawing/xml/xml_values.h"
#include "model/document/parts/recorded.h"

namespace orv {

TzelPromptChoiceList::TzelPromptChoiceList(TPartOwner owner) : TzelPersistent(owner) {
  TStringListEx::SetSorted(true);
}

// Changes a copy first, so that a refused change has no effect and records no undo step.
void TzelPromptChoiceList::Change(const std::function<void(TStringListEx&)>& change) {
  TStringListEx list(static_cast<const TStringListEx&>(*this));
  change(list);
  RecordChange(*this, "ChoiceList", [&] {
    TStringListEx::operator=(std::move(list));
    if (OnChange) OnChange();
  });
}

void TzelPromptChoiceList::Add(const QString& choice) {
  Change([&](TStringListEx& list) { list.Add(choice); });
}

void TzelPromptChoiceList::Delete(qsizetype index) {
  Change([&](TStringListEx& list) { list.Delete(index); });
}

void TzelPromptChoiceList::SetStrings(const QStringList& choices) {
  if (choices == Strings()) return;
  Change([&](TStringListEx& list) {
    list.Clear();
    list.AddStrings(choices);
  });
}

void TzelPromptChoiceList::SetSorted(bool value) {
  if (value != Sorted()) Change([&](TStringListEx& list) { list.SetSorted(value); });
}

void TzelPromptChoiceList::SetDuplicates(TDuplicates value) {
  if (value != Duplicates()) Change([&](TStringListEx& list) { list.SetDuplicates(value); });
}

void TzelPromptChoiceList::Assign(const TzelPromptChoiceList& source) {
  Change([&](TStringListEx& list) { list = static_cast<const TStringListEx&>(source); });
}

void TzelPromptChoiceList::LoadFromXML(pugi::xml_node node) {
  using enum TDuplicates;
  const QByteArray bytes = QByteArray::fromBase64(node.child_value("Text"));
  const TTextEncoding marked = DetectEncoding(bytes);
  // Sorted only after filling, since a list that was sorted late may hold equal choices.
  TStringListEx list;
  list.SetText(DecodeText(bytes, marked.HasByteOrderMark ? marked : TTextEncoding()));
  list.SetSorted(xml::ReadBool(node, "Sorted", Sorted()));
  list.SetDuplicates(xml::ReadOrdinal(node, "Duplicates", dupIgnore, dupError));
  TStringListEx::operator=(std::move(list));
}

void TzelPromptChoiceList::SaveToXML(pugi::xml_node node) const {
  xml::Write(node, "Sorted", Sorted());
  xml::Write(node, "Duplicates", Duplicates());
  xml::Write(node, "Text", QString::fromLatin1(EncodeText(Text(), {}).toBase64()));
}

const TPropertyTable& TzelPromptChoiceList::Published() const {
  static constexpr TPropertyTable kTable{"TzelPromptChoiceList", {}};
  return kTable;
}

}  // namespace orv
