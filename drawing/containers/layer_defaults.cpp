#include "drawing/containers/layer_defaults.h"

#include "base/number_text.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

// The defaults are stored in XML attributes. A missing or invalid one leaves the current value
// unchanged.
class Attributes {
 public:
  explicit Attributes(pugi::xml_node node) : FNode(node) {}

  template <std::integral T>
  void Read(const char* name, T& value) const {
    const auto number = base::ParseInteger<int64_t>(FNode.attribute(name).value());
    if (number && std::in_range<T>(*number)) value = static_cast<T>(*number);
  }
  void Read(const char* name, bool& value) const {
    uint8_t flag = value;
    Read(name, flag);
    value = flag != 0;
  }
  void Read(const char* name, float& value) const {
    const auto number = base::ParseReal(FNode.attribute(name).value());
    if (number && std::abs(*number) <= std::numeric_limits<float>::max())
      value = static_cast<float>(*number);
  }
  void Read(const char* name, QString& value) const {
    if (const pugi::xml_attribute text = FNode.attribute(name))
      value = QString::fromUtf8(text.value());
  }
  void Read(const char* name, TColor& value) const {
    auto number = static_cast<int32_t>(value);
    Read(name, number);
    value = TColor{number};
  }
  template <typename E>
  void Read(const char* name, E& value, E last) const {
    auto number = static_cast<int>(value);
    Read(name, number);
    if (number >= 0 && number <= static_cast<int>(last)) value = static_cast<E>(number);
  }

 private:
  pugi::xml_node FNode;
};

class NewAttributes {
 public:
  NewAttributes(pugi::xml_node parent, const char* name) : FNode(parent.append_child(name)) {}

  template <typename T>
  NewAttributes& Write(const char* name, const T& value) {
    pugi::xml_attribute attribute = FNode.append_attribute(name);
    if constexpr (std::same_as<T, QString>)
      attribute.set_value(value.toUtf8().constData());
    else if constexpr (std::same_as<T, float>)
      attribute.set_value(base::FormatReal(value).c_str());
    else
      attribute.set_value(static_cast<int>(value));
    return *this;
  }

 private:
  pugi::xml_node FNode;
};

}  // namespace

void TzelLayerObjectsDefaultProperties::SaveToXML(pugi::xml_node node) const {
  NewAttributes(node, "Brush")
      .Write("UseDefaultBrush", UseDefaultBrush)
      .Write("Color", Brush.Color)
      .Write("Style", Brush.Style);
  NewAttributes pen(node, "Pen");
  pen.Write("UseDefaultPen", UseDefaultPen)
      .Write("Color", Pen.Color)
      .Write("Style", Pen.Style)
      .Write("Mode", Pen.Mode);
  // Older versions of the program ignore the pen's width.
  if (Pen.Width != cstPenDefaultWidth) pen.Write("Width", Pen.Width);
  NewAttributes(node, "Font")
      .Write("UseDefaultFont", UseDefaultFont)
      .Write("Fontname", Font.Name)
      .Write("Style", TZWDeUtils::FontStyleToInteger(Font.Style))
      .Write("Size", Font.Size)
      .Write("Charset", Font.Charset);
  NewAttributes(node, "Gradient")
      .Write("UseDefaultGradient", UseDefaultGradient)
      .Write("ColorBegin", Gradient.ColorBegin)
      .Write("ColorEnd", Gradient.ColorEnd)
      .Write("Reverse", Gradient.Reverse)
      .Write("Rotation", Gradient.Rotation)
      .Write("Shift", Gradient.Shift)
      .Write("Style", Gradient.Style);
  pugi::xml_node colors = node.append_child("SplitColors");
  colors.append_attribute("Class") = ColorManagementProperties.Published().ClassName;
  ColorManagementProperties.SaveToXML(colors);
}

void TzelLayerObjectsDefaultProperties::LoadFromXML(pugi::xml_node node) {
  const Attributes brush(node.child("Brush"));
  brush.Read("UseDefaultBrush", UseDefaultBrush);
  brush.Read("Color", Brush.Color);
  brush.Read("Style", Brush.Style, TBrushStyle::bsDiagCross);

  const Attributes pen(node.child("Pen"));
  pen.Read("UseDefaultPen", UseDefaultPen);
  pen.Read("Color", Pen.Color);
  pen.Read("Style", Pen.Style, TPenStyle::psAlternate);
  pen.Read("Mode", Pen.Mode, TPenMode::pmNotXor);
  pen.Read("Width", Pen.Width);

  if (const pugi::xml_node stored = node.child("Font")) {
    const Attributes font(stored);
    font.Read("UseDefaultFont", UseDefaultFont);
    font.Read("Fontname", Font.Name);
    int style = 0;
    font.Read("Style", style);
    Font.Style = TZWDeUtils::IntegerToFontStyle(style);
    font.Read("Size", Font.Size);
    font.Read("Charset", Font.Charset);
  }

  const Attributes gradient(node.child("Gradient"));
  gradient.Read("UseDefaultGradient", UseDefaultGradient);
  gradient.Read("ColorBegin", Gradient.ColorBegin);
  gradient.Read("ColorEnd", Gradient.ColorEnd);
  gradient.Read("Reverse", Gradient.Reverse);
  gradient.Read("Rotation", Gradient.Rotation);
  gradient.Read("Shift", Gradient.Shift);
  gradient.Read("Style", Gradient.Style, TZWDeShapeGradientStyle::zwdgsButterfly);

  if (const pugi::xml_node colors = node.child("SplitColors"))
    ColorManagementProperties.LoadFromXML(colors);
}

}  // namespace orv
