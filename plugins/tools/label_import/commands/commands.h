// The commands that consist of a single line. Each function reads the fields of its line and
// changes the label.
#pragma once

#include "plugins/tools/label_import/program/conversion.h"

namespace orv {

// Sets the label's size: S [sensor;]left,top,height,page height,width[,pitch,columns][;name]
void DecodeLabelSize(TConversion& conversion, TCommandLine& line);
// Sets the label's name: J name
void DecodeJobName(TConversion& conversion, TCommandLine& line);
// Replaces the text of an object: R name;text
void DecodeReplace(TConversion& conversion, TCommandLine& line);
// Adds a text: T[:name;]x,y,rotation,font,size[,options];data
void DecodeTextField(TConversion& conversion, TCommandLine& line);
// Adds a barcode: B[:name;]x,y,rotation,type[+options][,sizes];data
void DecodeBarcode(TConversion& conversion, TCommandLine& line);
// Adds an ellipse, a line or a rectangle: G[:name;]x,y,rotation;kind:sizes[options]
void DecodeGraphic(TConversion& conversion, TCommandLine& line);

void AddRuvo(TConversion& conversion, const QStringList& code);

}  // namespace orv
