#include "model/document/operations/operation.h"

#include "model/base/stored_fields.h"
#include "model/document/operations/operation_registry.h"
#include "model/document/values/value_text.h"

namespace orv {

using enum TzelFormulaResultType;

namespace {

// Longer results are cut: each step of a formula can double a text, which would soon fill the
// memory.
constexpr qsizetype kLongestResult = 1 << 16;

}  // namespace

QString TzelOperation::GetName() const {
  return TzelRegisterOperation::FindOperationName(FClass);
}

QString TzelOperation::GetCategory() const {
  return TzelRegisterOperation::FindOperationCategory(FClass);
}

QString TzelOperation::GetDescription() const {
  return TzelRegisterOperation::FindOperationDescription(FClass);
}

QString TzelOperation::GetAsString() const {
  return ValueText(GetResult());
}

int TzelOperation::GetAsInteger() const {
  const auto whole =
      ResultType() == zelfrString ? ParseWhole(GetAsString()) : NearestWholeOf(GetResult());
  return static_cast<int>(whole.value_or(0));
}

double TzelOperation::GetAsFloat() const {
  return RealOf(GetResult()).value_or(0);
}

template <typename T>
void TResultOperation<T>::DoOperation(QVariantList& arguments) {
  const QVariant first = arguments.value(0);
  if constexpr (std::is_same_v<T, double>) {
    FResult = RealOf(first).value_or(0);
  } else if constexpr (std::is_same_v<T, qlonglong>) {
    FResult = NearestWholeOf(first).value_or(0);
  } else {
    FResult = ValueText(first);
  }
  Compute(FResult, arguments);
  if constexpr (std::is_same_v<T, QString>) FResult.truncate(kLongestResult);
}

template <typename T>
TzelFormulaResultType TResultOperation<T>::ResultType() const {
  if (std::is_same_v<T, QString>) return zelfrString;
  return std::is_same_v<T, double> ? zelfrDouble : zelfrInteger;
}

template <typename T>
void TResultOperation<T>::LoadFromXML(pugi::xml_node node) {
  TzelOperation::LoadFromXML(node);
  xml::TReader{node}("Res", FResult);
}

template <typename T>
void TResultOperation<T>::SaveToXML(pugi::xml_node node) const {
  TzelOperation::SaveToXML(node);
  xml::Write(node, "Res", FResult);
}

template class TResultOperation<double>;
template class TResultOperation<qlonglong>;
template class TResultOperation<QString>;

}  // namespace orv
