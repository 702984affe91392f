#include "model/objects/sources/record_texts.h"

#include <algorithm>

#include "model/document/datasources/datasource.h"
#include "model/document/objects_db.h"
#include "model/document/roots/drawn_object.h"
#include "model/objects/sources/printed_data.h"

namespace orv {
namespace {

using TTexts = TzelDatasource::TTexts;

// The texts that the printed objects get from the datasource.
TTexts TextsFrom(const TzelDatasource& source, TzelObjectsDB& label) {
  TTexts texts;
  for (const TzelDatalink* const link : PrintedFields(label)) {
    const QString& field = link->GetFieldName();
    if (link->zelDatasource() != &source ||
        std::ranges::find(texts, field, &TTexts::value_type::first) != texts.end())
      continue;
    // As long as the records were never read, only objects know the texts with which the label was
    // saved.
    const bool isOfObject = dynamic_cast<const TDrawnObject*>(&link->Client());
    if (isOfObject || source.Reading() != 0)
      texts.emplace_back(
          field, (isOfObject ? link->GetShapeOwner()->GetText() : link->GetText()).simplified());
  }
  return texts;
}

}  // namespace

void ReadAgain(TzelDatasource& source, TzelObjectsDB& label) {
  source.ReadAgain(TextsFrom(source, label));
  const auto isSame = [](const TFieldText& text) { return text.Shown == text.Now; };
  if (std::ranges::all_of(DoubtfulTexts(source, label), isSame)) source.Confirm();
}

std::vector<TFieldText> DoubtfulTexts(const TzelDatasource& source, TzelObjectsDB& label) {
  std::vector<TFieldText> texts;
  if (!source.IsDoubtful()) return texts;
  const TTexts now = TextsFrom(source, label);
  for (const auto& [field, text] : source.ShownTexts()) {
    const auto same = std::ranges::find(now, field, &TTexts::value_type::first);
    if (same != now.end()) texts.push_back({text, same->second});
  }
  return texts;
}

}  // namespace orv
