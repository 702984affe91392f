// The fields of a page that has several binders or groups.
#pragma once

#include <vector>

namespace orv {

class TFormField;

template <typename... Holders>
std::vector<TFormField*> FieldsOf(const Holders&... holders) {
  std::vector<TFormField*> all;
  for (const std::vector<TFormField*>& fields : {holders.Fields()...})
    all.insert(all.end(), fields.begin(), fields.end());
  return all;
}

}  // namespace orv
