#include "data/Z_WorkSpace.h"
int main(){ return 0;}
