<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.10" tiledversion="1.10.2" name="tiles" tilewidth="8" tileheight="8" tilecount="1008" columns="16">
 <image source="../_sprites/tiles.png" width="128" height="504"/>
 <tile id="0" type="wall near scratched 0">
 </tile>
 <tile id="1" type="wall near scratched 1">
 </tile>
 <tile id="2" type="wall near waves 0">
 </tile>
 <tile id="3" type="wall near waves 1">
 </tile>
 <tile id="4" type="wall near scratched 2">
 </tile>
 <tile id="5" type="wall near scratched 3">
 </tile>
 <tile id="6" type="wall near scratched 4">
 </tile>
 <tile id="7" type="wall near scratched 5">
 </tile>
 <tile id="8" type="wall near scratched 6">
 </tile>
 <tile id="9" type="wall near scratched 7">
 </tile>
 <tile id="10" type="wall near scratched 8">
 </tile>
 <tile id="11" type="wall near edge lower right 0">
 </tile>
 <tile id="12" type="wall near edge down 0">
 </tile>
 <tile id="13" type="wall near edge down 1">
 </tile>
 <tile id="14" type="wall near edge lower left 0">
 </tile>
 <tile id="15" type="wall near plain">
 </tile>
 <tile id="16" type="wall near bricks 0">
 </tile>
 <tile id="17" type="wall near bricks 1">
 </tile>
 <tile id="18" type="wall near bricks 2">
 </tile>
 <tile id="19" type="wall near worn 0">
 </tile>
 <tile id="20" type="wall near worn 1">
 </tile>
 <tile id="21" type="wall near worn 2">
 </tile>
 <tile id="22" type="wall near worn 3">
 </tile>
 <tile id="23" type="wall near worn 4">
 </tile>
 <tile id="24" type="wall near worn 5">
 </tile>
 <tile id="25" type="wall near worn 6">
 </tile>
 <tile id="26" type="wall near worn 7">
 </tile>
 <tile id="27" type="wall near edge right 0">
 </tile>
 <tile id="30" type="wall near edge left 0">
 </tile>
 <tile id="32" type="wall near waves 2">
 </tile>
 <tile id="33" type="wall near waves 3">
 </tile>
 <tile id="34" type="wall near waves 4">
 </tile>
 <tile id="35" type="wall near waves 5">
 </tile>
 <tile id="36" type="wall near moon 0">
 </tile>
 <tile id="37" type="wall near moon 1">
 </tile>
 <tile id="38" type="wall near moon 2">
 </tile>
 <tile id="39" type="wall near moon 3">
 </tile>
 <tile id="40" type="wall near moon 4">
 </tile>
 <tile id="41" type="wall near moon 5">
 </tile>
 <tile id="42" type="wall near moon 6">
 </tile>
 <tile id="43" type="wall near edge right 1">
 </tile>
 <tile id="46" type="wall near edge left 1">
 </tile>
 <tile id="48" type="wall far bricks 0">
 </tile>
 <tile id="49" type="wall far bricks 1">
 </tile>
 <tile id="50" type="wall far bricks 2">
 </tile>
 <tile id="51" type="wall far worn 0">
 </tile>
 <tile id="52" type="wall far worn 1">
 </tile>
 <tile id="53" type="wall far worn 2">
 </tile>
 <tile id="54" type="wall far worn 3">
 </tile>
 <tile id="55" type="wall far worn 4">
 </tile>
 <tile id="56" type="wall far worn 5">
 </tile>
 <tile id="57" type="wall far worn 6">
 </tile>
 <tile id="58" type="wall far scratched 0">
 </tile>
 <tile id="59" type="wall near edge upper right 0">
 </tile>
 <tile id="60" type="wall near edge up 0">
 </tile>
 <tile id="61" type="wall near edge up 1">
 </tile>
 <tile id="62" type="wall near edge upper left 0">
 </tile>
 <tile id="64" type="wall far waves 0">
 </tile>
 <tile id="65" type="wall far waves 1">
 </tile>
 <tile id="66" type="wall far waves 2">
 </tile>
 <tile id="67" type="wall far moon 0">
 </tile>
 <tile id="68" type="wall far moon 1">
 </tile>
 <tile id="69" type="wall far moon 2">
 </tile>
 <tile id="70" type="wall far moon 3">
 </tile>
 <tile id="71" type="wall far moon 4">
 </tile>
 <tile id="72" type="wall far moon 5">
 </tile>
 <tile id="73" type="wall far moon 6">
 </tile>
 <tile id="74" type="wall far scratched 1">
 </tile>
 <tile id="75" type="wall far scratched 2">
 </tile>
 <tile id="76" type="wall near edge right down 0">
 </tile>
 <tile id="77" type="wall near edge left down 0">
 </tile>
 <tile id="78" type="wall far edge right down 0">
 </tile>
 <tile id="79" type="wall far edge left down 0">
 </tile>
 <tile id="80" type="wall far beside near lower right 0">
 </tile>
 <tile id="81" type="wall far beside near down 0">
 </tile>
 <tile id="82" type="wall far beside near down 1">
 </tile>
 <tile id="83" type="wall far beside near lower left 0">
 </tile>
 <tile id="84" type="wall far beside near right down 0">
 </tile>
 <tile id="85" type="wall far beside near left down 0">
 </tile>
 <tile id="86" type="wall far plain">
 </tile>
 <tile id="87" type="wall far edge lower right 0">
 </tile>
 <tile id="88" type="wall far edge down 0">
 </tile>
 <tile id="89" type="wall far edge down 1">
 </tile>
 <tile id="90" type="wall far edge lower left 0">
 </tile>
 <tile id="91" type="wall far scratched 3">
 </tile>
 <tile id="92" type="wall near edge right up 0">
 </tile>
 <tile id="93" type="wall near edge left up 0">
 </tile>
 <tile id="94" type="wall far edge right up 0">
 </tile>
 <tile id="95" type="wall far edge left up 0">
 </tile>
 <tile id="96" type="wall far beside near right 0">
 </tile>
 <tile id="99" type="wall far beside near left 0">
 </tile>
 <tile id="100" type="wall far beside near right up 0">
 </tile>
 <tile id="101" type="wall far beside near left up 0">
 </tile>
 <tile id="103" type="wall far edge right 0">
 </tile>
 <tile id="106" type="wall far edge left 0">
 </tile>
 <tile id="107" type="wall far scratched 4">
 </tile>
 <tile id="112" type="wall far beside near right 1">
 </tile>
 <tile id="115" type="wall far beside near left 1">
 </tile>
 <tile id="119" type="wall far edge right 1">
 </tile>
 <tile id="122" type="wall far edge left 1">
 </tile>
 <tile id="128" type="wall far beside near upper right 0">
 </tile>
 <tile id="129" type="wall far beside near up 0">
 </tile>
 <tile id="130" type="wall far beside near up 1">
 </tile>
 <tile id="131" type="wall far beside near upper left 0">
 </tile>
 <tile id="135" type="wall far edge upper right 0">
 </tile>
 <tile id="136" type="wall far edge up 0">
 </tile>
 <tile id="137" type="wall far edge up 1">
 </tile>
 <tile id="138" type="wall far edge upper left 0">
 </tile>
 <tile id="144" type="tuft 0">
 </tile>
 <tile id="145" type="tuft 1">
 </tile>
 <tile id="146" type="tuft 2">
 </tile>
 <tile id="147" type="tuft 3">
 </tile>
 <tile id="148" type="tuft 4">
 </tile>
 <tile id="149" type="tuft 5">
 </tile>
 <tile id="150" type="tuft 6">
 </tile>
 <tile id="151" type="tuft 7">
 </tile>
 <tile id="160" type="floor plain">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="176" type="ground fill 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="177" type="ground fill 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="178" type="ground fill 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="179" type="ground fill 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="180" type="ground fill 4">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="181" type="ground deep 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="182" type="ground deep 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="183" type="ground deep 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="184" type="ground deep 4">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="185" type="ground deep 5">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="186" type="ground deep 6">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="187" type="ground deep 7">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="192" type="ground deep 8">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="193" type="ground deep 9">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="194" type="ground deep 10">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="195" type="ground deep 11">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="196" type="ground deep 12">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="197" type="ceiling crumbs 0">
 </tile>
 <tile id="198" type="ceiling crumbs 1">
 </tile>
 <tile id="199" type="ceiling crumbs 2">
 </tile>
 <tile id="200" type="ceiling shadow near 0">
 </tile>
 <tile id="201" type="ceiling shadow near 1">
 </tile>
 <tile id="202" type="ceiling shadow near 2">
 </tile>
 <tile id="203" type="ceiling shadow near 3">
 </tile>
 <tile id="204" type="ledge left">
  <properties><property name="info" value="solidTop:1"/></properties>
 </tile>
 <tile id="205" type="ledge middle">
  <properties><property name="info" value="solidTop:1"/></properties>
 </tile>
 <tile id="206" type="ledge right">
  <properties><property name="info" value="solidTop:1"/></properties>
 </tile>
 <tile id="207" type="ledge alone">
  <properties><property name="info" value="solidTop:1"/></properties>
 </tile>
 <tile id="218" type="ceiling shadow far 0">
 </tile>
 <tile id="219" type="ceiling shadow far 1">
 </tile>
 <tile id="220" type="ceiling shadow far 2">
 </tile>
 <tile id="221" type="ceiling shadow far 3">
 </tile>
 <tile id="224" type="spikes up 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchTop:1"/></properties>
 </tile>
 <tile id="225" type="spikes up 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchTop:1"/></properties>
 </tile>
 <tile id="226" type="spikes left 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchLeft:1"/></properties>
 </tile>
 <tile id="227" type="spikes left 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchLeft:1"/></properties>
 </tile>
 <tile id="228" type="spikes down 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchBottom:1"/></properties>
 </tile>
 <tile id="229" type="spikes down 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchBottom:1"/></properties>
 </tile>
 <tile id="230" type="spikes right 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchRight:1"/></properties>
 </tile>
 <tile id="231" type="spikes right 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchRight:1"/></properties>
 </tile>
 <tile id="232" type="invisible block">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="240" type="ground deep 13">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="241" type="ground deep 14">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="242" type="ground deep 15">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="256" type="ground alone 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="257" type="ground alone 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="258" type="ground alone 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="259" type="ground alone 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="260" type="ground N 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="261" type="ground N 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="262" type="ground N 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="263" type="ground N 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="264" type="ground E 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="265" type="ground E 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="266" type="ground E 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="267" type="ground E 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="268" type="ground NE 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="269" type="ground NE 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="270" type="ground NE 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="271" type="ground NE 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="272" type="ground S 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="273" type="ground S 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="274" type="ground S 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="275" type="ground S 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="276" type="ground NS 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="277" type="ground NS 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="278" type="ground NS 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="279" type="ground NS 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="280" type="ground ES 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="281" type="ground ES 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="282" type="ground ES 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="283" type="ground ES 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="284" type="ground NES 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="285" type="ground NES 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="286" type="ground NES 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="287" type="ground NES 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="288" type="temple fill 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="289" type="ground W 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="290" type="ground W 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="291" type="ground W 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="292" type="ground W 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="293" type="temple fill 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="294" type="ground NW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="295" type="ground NW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="296" type="ground NW 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="297" type="ground NW 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="298" type="ground EW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="299" type="ground EW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="300" type="ground EW 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="301" type="ground EW 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="302" type="ground NEW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="303" type="ground NEW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="304" type="ground NEW 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="305" type="ground NEW 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="306" type="ground SW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="307" type="ground SW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="308" type="ground SW 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="309" type="ground SW 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="310" type="ground NSW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="311" type="ground NSW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="312" type="ground NSW 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="313" type="ground NSW 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="314" type="ground ESW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="315" type="ground ESW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="316" type="ground ESW 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="317" type="ground ESW 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="318" type="ground NESW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="319" type="ground NESW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="320" type="ground NESW 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="321" type="ground NESW 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="322" type="ground NEne 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="323" type="ground NEne 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="324" type="ground NEne 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="325" type="ground NEne 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="326" type="ground NESne 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="327" type="ground NESne 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="328" type="ground NESne 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="329" type="ground NESne 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="330" type="ground NEWne 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="331" type="ground NEWne 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="332" type="ground NEWne 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="333" type="ground NEWne 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="334" type="ground NESWne 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="335" type="lava embers">
 </tile>
 <tile id="336" type="temple step 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="337" type="ground NESWne 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="338" type="ground NESWne 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="339" type="ground NESWne 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="340" type="ground ESse 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="341" type="ground ESse 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="342" type="ground ESse 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="343" type="temple step 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="344" type="ground ESse 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="345" type="ground NESse 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="346" type="ground NESse 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="347" type="ground NESse 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="348" type="ground NESse 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="349" type="ground ESWse 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="350" type="ground ESWse 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="351" type="ground ESWse 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="352" type="ground ESWse 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="353" type="ground NESWse 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="354" type="ground NESWse 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="355" type="ground NESWse 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="356" type="ground NESWse 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="357" type="ground NESnese 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="358" type="ground NESnese 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="359" type="ground NESnese 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="360" type="ground NESnese 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="361" type="ground NESWnese 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="362" type="ground NESWnese 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="363" type="ground NESWnese 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="364" type="ground NESWnese 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="365" type="ground SWsw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="366" type="ground SWsw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="367" type="ground SWsw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="368" type="ground SWsw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="369" type="ground NSWsw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="370" type="ground NSWsw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="371" type="ground NSWsw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="372" type="ground NSWsw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="373" type="ground ESWsw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="374" type="ground ESWsw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="375" type="ground ESWsw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="376" type="ground ESWsw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="377" type="ground NESWsw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="378" type="ground NESWsw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="379" type="ground NESWsw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="380" type="ground NESWsw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="381" type="ground NESWnesw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="382" type="ground NESWnesw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="383" type="ground NESWnesw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="384" type="ground NESWnesw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="385" type="ground ESWsesw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="386" type="ground ESWsesw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="387" type="ground ESWsesw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="388" type="ground ESWsesw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="389" type="ground NESWsesw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="390" type="ground NESWsesw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="391" type="ground NESWsesw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="392" type="ground NESWsesw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="393" type="ground NESWnesesw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="394" type="ground NESWnesesw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="395" type="ground NESWnesesw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="396" type="ground NESWnesesw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="397" type="ground NWnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="398" type="ground NWnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="399" type="ground NWnw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="400" type="ground NWnw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="401" type="ground NEWnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="402" type="ground NEWnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="403" type="ground NEWnw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="404" type="ground NEWnw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="405" type="ground NSWnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="406" type="ground NSWnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="407" type="ground NSWnw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="408" type="ground NSWnw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="409" type="ground NESWnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="410" type="ground NESWnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="411" type="ground NESWnw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="412" type="ground NESWnw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="413" type="ground NEWnenw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="414" type="ground NEWnenw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="415" type="ground NEWnenw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="416" type="ground NEWnenw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="417" type="ground NESWnenw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="418" type="ground NESWnenw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="419" type="ground NESWnenw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="420" type="ground NESWnenw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="421" type="ground NESWsenw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="422" type="ground NESWsenw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="423" type="ground NESWsenw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="424" type="ground NESWsenw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="425" type="ground NESWnesenw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="426" type="ground NESWnesenw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="427" type="ground NESWnesenw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="428" type="ground NESWnesenw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="429" type="ground NSWswnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="430" type="ground NSWswnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="431" type="ground NSWswnw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="432" type="ground NSWswnw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="433" type="ground NESWswnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="434" type="ground NESWswnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="435" type="ground NESWswnw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="436" type="ground NESWswnw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="437" type="ground NESWneswnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="438" type="ground NESWneswnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="439" type="ground NESWneswnw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="440" type="ground NESWneswnw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="441" type="ground NESWseswnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="442" type="ground NESWseswnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="443" type="ground NESWseswnw 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="444" type="ground NESWseswnw 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="448" type="slope right 1 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:8 slope1:0"/></properties>
 </tile>
 <tile id="449" type="slope left 1 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:0 slope1:8"/></properties>
 </tile>
 <tile id="450" type="slope right 2 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:4 slope1:0"/></properties>
 </tile>
 <tile id="451" type="slope left 2 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:0 slope1:4"/></properties>
 </tile>
 <tile id="452" type="slope right 2 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:8 slope1:4"/></properties>
 </tile>
 <tile id="453" type="slope left 2 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:4 slope1:8"/></properties>
 </tile>
 <tile id="454" type="slope right 4 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:2 slope1:0"/></properties>
 </tile>
 <tile id="455" type="slope left 4 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:0 slope1:2"/></properties>
 </tile>
 <tile id="456" type="slope right 4 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:4 slope1:2"/></properties>
 </tile>
 <tile id="457" type="slope left 4 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:2 slope1:4"/></properties>
 </tile>
 <tile id="458" type="slope right 4 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:6 slope1:4"/></properties>
 </tile>
 <tile id="459" type="slope left 4 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:4 slope1:6"/></properties>
 </tile>
 <tile id="460" type="slope right 4 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:8 slope1:6"/></properties>
 </tile>
 <tile id="461" type="slope left 4 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:6 slope1:8"/></properties>
 </tile>
 <tile id="464" type="wall near medallion 0,0">
 </tile>
 <tile id="465" type="wall near medallion 1,0">
 </tile>
 <tile id="466" type="wall near medallion 2,0">
 </tile>
 <tile id="467" type="wall near medallion 3,0">
 </tile>
 <tile id="468" type="wall near medallion 4,0">
 </tile>
 <tile id="469" type="water surface 0">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/></properties>
  <animation><frame tileid="469" duration="150"/><frame tileid="470" duration="150"/><frame tileid="471" duration="150"/><frame tileid="472" duration="150"/></animation>
 </tile>
 <tile id="470" type="water surface 1">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/></properties>
 </tile>
 <tile id="471" type="water surface 2">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/></properties>
 </tile>
 <tile id="472" type="water surface 3">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/></properties>
 </tile>
 <tile id="473" type="water body 0">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/></properties>
 </tile>
 <tile id="474" type="water body 1">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/></properties>
 </tile>
 <tile id="475" type="waterfall 0">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:waterfall"/></properties>
  <animation><frame tileid="475" duration="150"/><frame tileid="476" duration="150"/><frame tileid="477" duration="150"/><frame tileid="478" duration="150"/></animation>
 </tile>
 <tile id="476" type="waterfall 1">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:waterfall"/></properties>
 </tile>
 <tile id="477" type="waterfall 2">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:waterfall"/></properties>
 </tile>
 <tile id="478" type="waterfall 3">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:waterfall"/></properties>
 </tile>
 <tile id="479" type="water dim 0">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/></properties>
 </tile>
 <tile id="480" type="wall near medallion 0,1">
 </tile>
 <tile id="481" type="wall near medallion 1,1">
 </tile>
 <tile id="482" type="wall near medallion 2,1">
 </tile>
 <tile id="483" type="wall near medallion 3,1">
 </tile>
 <tile id="484" type="wall near medallion 4,1">
 </tile>
 <tile id="485" type="lava surface 0">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/></properties>
  <animation><frame tileid="485" duration="150"/><frame tileid="486" duration="150"/><frame tileid="487" duration="150"/><frame tileid="488" duration="150"/></animation>
 </tile>
 <tile id="486" type="lava surface 1">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/></properties>
 </tile>
 <tile id="487" type="lava surface 2">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/></properties>
 </tile>
 <tile id="488" type="lava surface 3">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/></properties>
 </tile>
 <tile id="489" type="lava body 0">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/></properties>
 </tile>
 <tile id="490" type="lava body 1">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/></properties>
 </tile>
 <tile id="491" type="lavafall 0">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lavafall hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/></properties>
  <animation><frame tileid="491" duration="150"/><frame tileid="492" duration="150"/><frame tileid="493" duration="150"/><frame tileid="494" duration="150"/></animation>
 </tile>
 <tile id="492" type="lavafall 1">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lavafall hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/></properties>
 </tile>
 <tile id="493" type="lavafall 2">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lavafall hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/></properties>
 </tile>
 <tile id="494" type="lavafall 3">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lavafall hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/></properties>
 </tile>
 <tile id="495" type="lava dim 0">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/></properties>
 </tile>
 <tile id="496" type="wall near medallion 0,2">
 </tile>
 <tile id="497" type="wall near medallion 1,2">
 </tile>
 <tile id="498" type="wall near medallion 2,2">
 </tile>
 <tile id="499" type="wall near medallion 3,2">
 </tile>
 <tile id="500" type="wall near medallion 4,2">
 </tile>
 <tile id="501" type="rail bend right up">
  <properties><property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:48 curvedTrackCenterY:256"/></properties>
 </tile>
 <tile id="502" type="rail bend left up">
  <properties><property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:48 curvedTrackCenterY:256"/></properties>
 </tile>
 <tile id="503" type="rail bend left down">
  <properties><property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:56 curvedTrackCenterY:248"/></properties>
 </tile>
 <tile id="504" type="rail bend right down">
  <properties><property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:72 curvedTrackCenterY:248"/></properties>
 </tile>
 <tile id="505" type="hidden rail bend right up">
  <properties><property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:80 curvedTrackCenterY:256"/></properties>
 </tile>
 <tile id="506" type="hidden rail bend left up">
  <properties><property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:80 curvedTrackCenterY:256"/></properties>
 </tile>
 <tile id="507" type="hidden rail bend left down">
  <properties><property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:88 curvedTrackCenterY:248"/></properties>
 </tile>
 <tile id="508" type="hidden rail bend right down">
  <properties><property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:104 curvedTrackCenterY:248"/></properties>
 </tile>
 <tile id="509" type="rail level">
  <properties><property name="info" value="trackType:straight straightTrackStartX:0 straightTrackStartY:4 straightTrackEndX:8 straightTrackEndY:4"/></properties>
 </tile>
 <tile id="510" type="rail upright">
  <properties><property name="info" value="trackType:straight straightTrackStartX:4 straightTrackStartY:0 straightTrackEndX:4 straightTrackEndY:8"/></properties>
 </tile>
 <tile id="512" type="wall near medallion 0,3">
 </tile>
 <tile id="513" type="wall near medallion 1,3">
 </tile>
 <tile id="514" type="wall near medallion 2,3">
 </tile>
 <tile id="515" type="wall near medallion 3,3">
 </tile>
 <tile id="516" type="wall near medallion 4,3">
 </tile>
 <tile id="517" type="hidden rail level">
  <properties><property name="info" value="trackType:straight straightTrackStartX:0 straightTrackStartY:4 straightTrackEndX:8 straightTrackEndY:4"/></properties>
 </tile>
 <tile id="518" type="hidden rail upright">
  <properties><property name="info" value="trackType:straight straightTrackStartX:4 straightTrackStartY:0 straightTrackEndX:4 straightTrackEndY:8"/></properties>
 </tile>
 <tile id="519" type="water deep 0">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/></properties>
 </tile>
 <tile id="520" type="water deep 1">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/></properties>
 </tile>
 <tile id="521" type="lava deep 0">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/></properties>
 </tile>
 <tile id="522" type="lava deep 1">
  <properties><property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/></properties>
 </tile>
 <tile id="528" type="wall near medallion 0,4">
 </tile>
 <tile id="529" type="wall near medallion 1,4">
 </tile>
 <tile id="530" type="wall near medallion 2,4">
 </tile>
 <tile id="531" type="wall near medallion 3,4">
 </tile>
 <tile id="532" type="wall near medallion 4,4">
 </tile>
 <tile id="533" type="moss 0">
 </tile>
 <tile id="534" type="moss 1">
 </tile>
 <tile id="535" type="moss 2">
 </tile>
 <tile id="536" type="moss 3">
 </tile>
 <tile id="537" type="vine 0">
 </tile>
 <tile id="538" type="vine 1">
 </tile>
 <tile id="539" type="vine 2">
 </tile>
 <tile id="540" type="roots 0">
 </tile>
 <tile id="541" type="roots 1">
 </tile>
 <tile id="542" type="roots 2">
 </tile>
 <tile id="543" type="roots 3">
 </tile>
 <tile id="544" type="crack 0">
 </tile>
 <tile id="545" type="crack 1">
 </tile>
 <tile id="546" type="crack 2">
 </tile>
 <tile id="547" type="crack 3">
 </tile>
 <tile id="548" type="pebbles 0">
 </tile>
 <tile id="549" type="pebbles 1">
 </tile>
 <tile id="550" type="pebbles 2">
 </tile>
 <tile id="551" type="pebbles 3">
 </tile>
 <tile id="561" type="wall near and far edge 561">
 </tile>
 <tile id="562" type="wall near and far edge 562">
 </tile>
 <tile id="563" type="wall near and far edge 563">
 </tile>
 <tile id="564" type="wall near and far edge 564">
 </tile>
 <tile id="565" type="pillar capital 0,0">
 </tile>
 <tile id="566" type="pillar capital 1,0">
 </tile>
 <tile id="567" type="pillar shaft 0,0">
 </tile>
 <tile id="568" type="pillar shaft 1,0">
 </tile>
 <tile id="569" type="pillar joint 0,0">
 </tile>
 <tile id="570" type="pillar joint 1,0">
 </tile>
 <tile id="571" type="pillar broken 0,0">
 </tile>
 <tile id="572" type="pillar broken 1,0">
 </tile>
 <tile id="573" type="pillar foot 0,0">
 </tile>
 <tile id="574" type="pillar foot 1,0">
 </tile>
 <tile id="577" type="wall near and far edge 577">
 </tile>
 <tile id="578" type="wall near and far edge 578">
 </tile>
 <tile id="579" type="wall near and far edge 579">
 </tile>
 <tile id="580" type="wall near and far edge 580">
 </tile>
 <tile id="608" type="floor cracked left top">
 </tile>
 <tile id="615" type="floor cracked right top">
 </tile>
 <tile id="624" type="floor cracked left">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="625" type="earth 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="626" type="earth 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="627" type="earth 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="628" type="earth 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="629" type="earth 4">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="630" type="earth 5">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="631" type="floor cracked right">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/></properties>
 </tile>
 <tile id="638" type="wall cracked left 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="639" type="wall cracked right 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="640" type="wall end cracked left">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="641" type="earth cracked 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="642" type="earth cracked 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="643" type="earth cracked 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="644" type="earth cracked 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="645" type="earth cracked 4">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="646" type="earth cracked 5">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="647" type="wall end cracked right">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="648" type="fern 0,0">
 </tile>
 <tile id="649" type="fern 1,0">
 </tile>
 <tile id="650" type="bush 0,0">
 </tile>
 <tile id="651" type="bush 1,0">
 </tile>
 <tile id="652" type="bells 0,0">
 </tile>
 <tile id="653" type="bells 1,0">
 </tile>
 <tile id="654" type="wall cracked left 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="655" type="wall cracked right 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="664" type="fern 0,1">
 </tile>
 <tile id="665" type="fern 1,1">
 </tile>
 <tile id="666" type="bush 0,1">
 </tile>
 <tile id="667" type="bush 1,1">
 </tile>
 <tile id="668" type="bells 0,1">
 </tile>
 <tile id="669" type="bells 1,1">
 </tile>
 <tile id="670" type="wall cracked left 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="671" type="wall cracked right 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="680" type="urn 0,0">
 </tile>
 <tile id="681" type="urn 1,0">
 </tile>
 <tile id="682" type="reeds 0,0">
 </tile>
 <tile id="683" type="reeds 1,0">
 </tile>
 <tile id="684" type="idol 0,0">
 </tile>
 <tile id="685" type="idol 1,0">
 </tile>
 <tile id="686" type="wall cracked left 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="687" type="wall cracked right 3">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="696" type="urn 0,1">
 </tile>
 <tile id="697" type="urn 1,1">
 </tile>
 <tile id="698" type="reeds 0,1">
 </tile>
 <tile id="699" type="reeds 1,1">
 </tile>
 <tile id="700" type="idol 0,1">
 </tile>
 <tile id="701" type="idol 1,1">
 </tile>
 <tile id="702" type="wall cracked left 4">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="703" type="wall cracked right 4">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="704" type="ground dark stone 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="705" type="ground fossil 0,0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="706" type="ground fossil 1,0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="718" type="wall cracked left 5">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="719" type="wall cracked right 5">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="720" type="ground dark stone 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="721" type="ground fossil 0,1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="722" type="ground fossil 1,1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="734" type="wall cracked left 6">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="735" type="wall cracked right 6">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="736" type="ground dark stone 2">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="750" type="wall cracked left 7">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="751" type="wall cracked right 7">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="766" type="wall cracked left 8">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="767" type="wall cracked right 8">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="768" type="rock alone 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="769" type="rock alone 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="770" type="rock N 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="771" type="rock N 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="772" type="rock E 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="773" type="rock E 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="774" type="rock NE 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="775" type="rock NE 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="776" type="rock S 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="777" type="rock S 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="778" type="rock NS 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="779" type="rock NS 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="780" type="rock ES 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="781" type="rock ES 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="782" type="wall cracked left 9">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="783" type="wall cracked right 9">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="784" type="rock NES 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="785" type="rock NES 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="786" type="rock W 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="787" type="rock W 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="788" type="rock NW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="789" type="rock NW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="790" type="rock EW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="791" type="rock EW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="792" type="rock NEW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="793" type="rock NEW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="794" type="rock SW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="795" type="rock SW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="796" type="rock NSW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="797" type="rock NSW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="798" type="rock ESW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="799" type="rock ESW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="800" type="rock NESW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="801" type="rock NESW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="802" type="rock NEne 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="803" type="rock NEne 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="804" type="rock NESne 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="805" type="rock NESne 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="806" type="rock NEWne 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="807" type="rock NEWne 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="808" type="rock NESWne 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="809" type="rock NESWne 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="810" type="rock ESse 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="811" type="rock ESse 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="812" type="rock NESse 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="813" type="rock NESse 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="814" type="rock ESWse 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="815" type="rock ESWse 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="816" type="rock NESWse 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="817" type="rock NESWse 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="818" type="rock NESnese 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="819" type="rock NESnese 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="820" type="rock NESWnese 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="821" type="rock NESWnese 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="822" type="rock SWsw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="823" type="rock SWsw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="824" type="rock NSWsw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="825" type="rock NSWsw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="826" type="rock ESWsw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="827" type="rock ESWsw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="828" type="rock NESWsw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="829" type="rock NESWsw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="830" type="rock NESWnesw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="831" type="rock NESWnesw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="832" type="rock ESWsesw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="833" type="rock ESWsesw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="834" type="rock NESWsesw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="835" type="rock NESWsesw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="836" type="rock NESWnesesw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="837" type="rock NESWnesesw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="838" type="rock NWnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="839" type="rock NWnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="840" type="rock NEWnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="841" type="rock NEWnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="842" type="rock NSWnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="843" type="rock NSWnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="844" type="rock NESWnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="845" type="rock NESWnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="846" type="rock NEWnenw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="847" type="rock NEWnenw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="848" type="rock NESWnenw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="849" type="rock NESWnenw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="850" type="rock NESWsenw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="851" type="rock NESWsenw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="852" type="rock NESWnesenw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="853" type="rock NESWnesenw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="854" type="wall far frieze 0,0">
 </tile>
 <tile id="855" type="wall far frieze 1,0">
 </tile>
 <tile id="856" type="wall far frieze 2,0">
 </tile>
 <tile id="857" type="wall far frieze 3,0">
 </tile>
 <tile id="858" type="wall far frieze 4,0">
 </tile>
 <tile id="859" type="wall far frieze 5,0">
 </tile>
 <tile id="860" type="wall far frieze 6,0">
 </tile>
 <tile id="861" type="wall far frieze 7,0">
 </tile>
 <tile id="862" type="rock NSWswnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="863" type="rock NSWswnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="864" type="rock NESWswnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="865" type="rock NESWswnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="866" type="rock NESWneswnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="867" type="rock NESWneswnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="868" type="rock NESWseswnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="869" type="rock NESWseswnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="870" type="wall far frieze 0,1">
 </tile>
 <tile id="871" type="wall far frieze 1,1">
 </tile>
 <tile id="872" type="wall far frieze 2,1">
 </tile>
 <tile id="873" type="wall far frieze 3,1">
 </tile>
 <tile id="874" type="wall far frieze 4,1">
 </tile>
 <tile id="875" type="wall far frieze 5,1">
 </tile>
 <tile id="876" type="wall far frieze 6,1">
 </tile>
 <tile id="877" type="wall far frieze 7,1">
 </tile>
 <tile id="878" type="temple alone 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="879" type="temple alone 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="880" type="temple N 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="881" type="temple N 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="882" type="temple E 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="883" type="temple E 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="884" type="temple NE 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="885" type="temple NE 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="886" type="wall far frieze 0,2">
 </tile>
 <tile id="887" type="wall far frieze 1,2">
 </tile>
 <tile id="888" type="wall far frieze 2,2">
 </tile>
 <tile id="889" type="wall far frieze 3,2">
 </tile>
 <tile id="890" type="wall far frieze 4,2">
 </tile>
 <tile id="891" type="wall far frieze 5,2">
 </tile>
 <tile id="892" type="wall far frieze 6,2">
 </tile>
 <tile id="893" type="wall far frieze 7,2">
 </tile>
 <tile id="894" type="temple S 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="895" type="temple S 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="896" type="temple NS 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="897" type="temple NS 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="898" type="temple ES 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="899" type="temple ES 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="900" type="temple NES 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="901" type="temple NES 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="902" type="wall far frieze 0,3">
 </tile>
 <tile id="903" type="wall far frieze 1,3">
 </tile>
 <tile id="904" type="wall far frieze 2,3">
 </tile>
 <tile id="905" type="wall far frieze 3,3">
 </tile>
 <tile id="906" type="wall far frieze 4,3">
 </tile>
 <tile id="907" type="wall far frieze 5,3">
 </tile>
 <tile id="908" type="wall far frieze 6,3">
 </tile>
 <tile id="909" type="wall far frieze 7,3">
 </tile>
 <tile id="910" type="temple W 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="911" type="temple W 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="912" type="temple NW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="913" type="temple NW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="914" type="temple EW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="915" type="temple EW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="916" type="temple NEW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="917" type="temple NEW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="918" type="temple SW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="919" type="temple SW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="920" type="wall far bricks 0,0">
 </tile>
 <tile id="921" type="wall far bricks 1,0">
 </tile>
 <tile id="922" type="wall far bricks 2,0">
 </tile>
 <tile id="923" type="wall far bricks 3,0">
 </tile>
 <tile id="924" type="wall far bricks 4,0">
 </tile>
 <tile id="925" type="wall far bricks 5,0">
 </tile>
 <tile id="926" type="temple NSW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="927" type="temple NSW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="928" type="temple ESW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="929" type="temple ESW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="930" type="temple NESW 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="931" type="temple NESW 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="932" type="temple NEne 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="933" type="temple NEne 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="934" type="temple NESne 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="935" type="temple NESne 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="936" type="wall far bricks 0,1">
 </tile>
 <tile id="937" type="wall far bricks 1,1">
 </tile>
 <tile id="938" type="wall far bricks 2,1">
 </tile>
 <tile id="939" type="wall far bricks 3,1">
 </tile>
 <tile id="940" type="wall far bricks 4,1">
 </tile>
 <tile id="941" type="wall far bricks 5,1">
 </tile>
 <tile id="942" type="temple NEWne 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="943" type="temple NEWne 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="944" type="temple NESWne 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="945" type="temple NESWne 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="946" type="temple ESse 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="947" type="temple ESse 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="948" type="temple NESse 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="949" type="temple NESse 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="950" type="temple ESWse 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="951" type="temple ESWse 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="952" type="temple NESWse 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="953" type="temple NESWse 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="954" type="temple NESnese 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="955" type="temple NESnese 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="956" type="temple NESWnese 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="957" type="temple NESWnese 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="958" type="temple SWsw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="959" type="temple SWsw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="960" type="temple NSWsw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="961" type="temple NSWsw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="962" type="temple ESWsw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="963" type="temple ESWsw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="964" type="temple NESWsw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="965" type="temple NESWsw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="966" type="temple NESWnesw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="967" type="temple NESWnesw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="968" type="temple ESWsesw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="969" type="temple ESWsesw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="970" type="temple NESWsesw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="971" type="temple NESWsesw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="972" type="temple NESWnesesw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="973" type="temple NESWnesesw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="974" type="temple NWnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="975" type="temple NWnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="976" type="temple NEWnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="977" type="temple NEWnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="978" type="temple NSWnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="979" type="temple NSWnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="980" type="temple NESWnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="981" type="temple NESWnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="982" type="temple NEWnenw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="983" type="temple NEWnenw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="984" type="temple NESWnenw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="985" type="temple NESWnenw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="986" type="temple NESWsenw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="987" type="temple NESWsenw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="988" type="temple NESWnesenw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="989" type="temple NESWnesenw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="990" type="temple NSWswnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="991" type="temple NSWswnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="992" type="temple NESWswnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="993" type="temple NESWswnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="994" type="temple NESWneswnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="995" type="temple NESWneswnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="996" type="temple NESWseswnw 0">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
 <tile id="997" type="temple NESWseswnw 1">
  <properties><property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/></properties>
 </tile>
</tileset>
