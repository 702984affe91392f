// Published properties that most label objects have in common.
#pragma once

#include "common/text/translate.h"
#include "model/document/parts/recorded.h"

namespace orv {

inline constexpr const char* kDataBehaviorNames[] = {N_("zeldbNone"), N_("zeldbVariable"),
                                                     N_("zeldbOLEDatabase"), N_("zeldbSQLDatabase"),
                                                     N_("zeldbBarcodeWizard")};

inline constexpr TPublishedProperty kUserData1Property =
    Publish<&TZWDeShapeBase::UserData1, &TZWDeShapeBase::SetUserData1>("UserData1", "string");
inline constexpr TPublishedProperty kUserData2Property =
    Publish<&TZWDeShapeBase::UserData2, &TZWDeShapeBase::SetUserData2>("UserData2", "string");
inline constexpr TPublishedProperty kLeftProperty =
    Publish<&TShapeGeometry::GetLeft, &TShapeGeometry::SetLeft>("Left", "Single");
inline constexpr TPublishedProperty kTopProperty =
    Publish<&TShapeGeometry::GetTop, &TShapeGeometry::SetTop>("Top", "Single");

// Log is a plain field, without a getter and a setter.
inline constexpr TPublishedProperty kLogProperty = [] {
  TPublishedProperty log = Publish<&TShapeNode::Visible>("Log", "Boolean", "", kBooleanNames);
  log.Get = [](const TPublisher& shape) {
    return QVariant(static_cast<const TZWDeShapeBase&>(shape).Log);
  };
  log.Set = [](TPublisher& object, const QVariant& value) {
    auto& shape = static_cast<TZWDeShapeBase&>(object);
    SetRecorded(shape, shape.Log, value.toBool(), "Log");
  };
  return log;
}();

}  // namespace orv
