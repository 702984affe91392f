#include "driver/render/state/variables.h"

#include <algorithm>
#include <utility>

#include "base/fixed_text.h"

namespace thermdrv {

Variable::Variable(const VariableDefinition& definition) : Definition(definition) {
  Values[kCurrentValue] = base::TextOf(definition.Value);
  Values[kPrefixValue] = base::TextOf(definition.Prefix);
  Values[kSuffixValue] = base::TextOf(definition.Suffix);
}

std::string_view Variable::Name() const {
  const std::string_view alternative = base::TextOf(Definition.AltPrinterName);
  return alternative.empty() ? base::TextOf(Definition.PrinterName) : alternative;
}

bool VariableList::Define(const VariableDefinition& definition) {
  if (FItems.size() >= FDeclared) return false;
  FItems.emplace_back(definition);
  return true;
}

const Variable* VariableList::Find(int32_t number) const {
  const auto found = std::ranges::find_if(
      FItems, [&](const Variable& variable) { return variable.Definition.Number == number; });
  return found == FItems.end() ? nullptr : &*found;
}

Variable* VariableList::Find(int32_t number) {
  return const_cast<Variable*>(std::as_const(*this).Find(number));
}

}  // namespace thermdrv
