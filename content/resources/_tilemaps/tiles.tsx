<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.10" tiledversion="1.10.2" name="tiles" tilewidth="8" tileheight="8" tilecount="1008" columns="16">
 <image source="../_sprites/tiles.png" width="128" height="504"/>
 <tile id="0" type="wall near 0">
 </tile>
 <tile id="1" type="wall near 1">
 </tile>
 <tile id="2" type="wall near 2">
 </tile>
 <tile id="3" type="wall near 3">
 </tile>
 <tile id="4" type="wall near 4">
 </tile>
 <tile id="5" type="wall near 5">
 </tile>
 <tile id="6" type="wall near 6">
 </tile>
 <tile id="7" type="wall near 7">
 </tile>
 <tile id="8" type="wall near 8">
 </tile>
 <tile id="9" type="wall near 9">
 </tile>
 <tile id="10" type="wall near 10">
 </tile>
 <tile id="11" type="wall near edge 4 0">
 </tile>
 <tile id="12" type="wall near edge 2 0">
 </tile>
 <tile id="13" type="wall near edge 2 1">
 </tile>
 <tile id="14" type="wall near edge 5 0">
 </tile>
 <tile id="15" type="wall near plain">
 </tile>
 <tile id="16" type="wall near 16">
 </tile>
 <tile id="17" type="wall near 17">
 </tile>
 <tile id="18" type="wall near 18">
 </tile>
 <tile id="19" type="wall near 19">
 </tile>
 <tile id="20" type="wall near 20">
 </tile>
 <tile id="21" type="wall near 21">
 </tile>
 <tile id="22" type="wall near 22">
 </tile>
 <tile id="23" type="wall near 23">
 </tile>
 <tile id="24" type="wall near 24">
 </tile>
 <tile id="25" type="wall near 25">
 </tile>
 <tile id="26" type="wall near 26">
 </tile>
 <tile id="27" type="wall near edge 0 0">
 </tile>
 <tile id="30" type="wall near edge 1 0">
 </tile>
 <tile id="32" type="wall near 32">
 </tile>
 <tile id="33" type="wall near 33">
 </tile>
 <tile id="34" type="wall near 34">
 </tile>
 <tile id="35" type="wall near 35">
 </tile>
 <tile id="36" type="wall near 36">
 </tile>
 <tile id="37" type="wall near 37">
 </tile>
 <tile id="38" type="wall near 38">
 </tile>
 <tile id="39" type="wall near 39">
 </tile>
 <tile id="40" type="wall near 40">
 </tile>
 <tile id="41" type="wall near 41">
 </tile>
 <tile id="42" type="wall near 42">
 </tile>
 <tile id="43" type="wall near edge 0 1">
 </tile>
 <tile id="46" type="wall near edge 1 1">
 </tile>
 <tile id="48" type="wall far 48">
 </tile>
 <tile id="49" type="wall far 49">
 </tile>
 <tile id="50" type="wall far 50">
 </tile>
 <tile id="51" type="wall far 51">
 </tile>
 <tile id="52" type="wall far 52">
 </tile>
 <tile id="53" type="wall far 53">
 </tile>
 <tile id="54" type="wall far 54">
 </tile>
 <tile id="55" type="wall far 55">
 </tile>
 <tile id="56" type="wall far 56">
 </tile>
 <tile id="57" type="wall far 57">
 </tile>
 <tile id="58" type="wall far 58">
 </tile>
 <tile id="59" type="wall near edge 6 0">
 </tile>
 <tile id="60" type="wall near edge 3 0">
 </tile>
 <tile id="61" type="wall near edge 3 1">
 </tile>
 <tile id="62" type="wall near edge 7 0">
 </tile>
 <tile id="64" type="wall far 64">
 </tile>
 <tile id="65" type="wall far 65">
 </tile>
 <tile id="66" type="wall far 66">
 </tile>
 <tile id="67" type="wall far 67">
 </tile>
 <tile id="68" type="wall far 68">
 </tile>
 <tile id="69" type="wall far 69">
 </tile>
 <tile id="70" type="wall far 70">
 </tile>
 <tile id="71" type="wall far 71">
 </tile>
 <tile id="72" type="wall far 72">
 </tile>
 <tile id="73" type="wall far 73">
 </tile>
 <tile id="74" type="wall far 74">
 </tile>
 <tile id="75" type="wall far 75">
 </tile>
 <tile id="76" type="wall near edge 8 0">
 </tile>
 <tile id="77" type="wall near edge 9 0">
 </tile>
 <tile id="78" type="wall far edge 8 0">
 </tile>
 <tile id="79" type="wall far edge 9 0">
 </tile>
 <tile id="80" type="wall far beside near 4 0">
 </tile>
 <tile id="81" type="wall far beside near 2 0">
 </tile>
 <tile id="82" type="wall far beside near 2 1">
 </tile>
 <tile id="83" type="wall far beside near 5 0">
 </tile>
 <tile id="84" type="wall far beside near 8 0">
 </tile>
 <tile id="85" type="wall far beside near 9 0">
 </tile>
 <tile id="86" type="wall far plain">
 </tile>
 <tile id="87" type="wall far edge 4 0">
 </tile>
 <tile id="88" type="wall far edge 2 0">
 </tile>
 <tile id="89" type="wall far edge 2 1">
 </tile>
 <tile id="90" type="wall far edge 5 0">
 </tile>
 <tile id="91" type="wall far 91">
 </tile>
 <tile id="92" type="wall near edge 10 0">
 </tile>
 <tile id="93" type="wall near edge 11 0">
 </tile>
 <tile id="94" type="wall far edge 10 0">
 </tile>
 <tile id="95" type="wall far edge 11 0">
 </tile>
 <tile id="96" type="wall far beside near 0 0">
 </tile>
 <tile id="99" type="wall far beside near 1 0">
 </tile>
 <tile id="100" type="wall far beside near 10 0">
 </tile>
 <tile id="101" type="wall far beside near 11 0">
 </tile>
 <tile id="103" type="wall far edge 0 0">
 </tile>
 <tile id="106" type="wall far edge 1 0">
 </tile>
 <tile id="107" type="wall far 107">
 </tile>
 <tile id="112" type="wall far beside near 0 1">
 </tile>
 <tile id="115" type="wall far beside near 1 1">
 </tile>
 <tile id="119" type="wall far edge 0 1">
 </tile>
 <tile id="122" type="wall far edge 1 1">
 </tile>
 <tile id="128" type="wall far beside near 6 0">
 </tile>
 <tile id="129" type="wall far beside near 3 0">
 </tile>
 <tile id="130" type="wall far beside near 3 1">
 </tile>
 <tile id="131" type="wall far beside near 7 0">
 </tile>
 <tile id="135" type="wall far edge 6 0">
 </tile>
 <tile id="136" type="wall far edge 3 0">
 </tile>
 <tile id="137" type="wall far edge 3 1">
 </tile>
 <tile id="138" type="wall far edge 7 0">
 </tile>
 <tile id="176" type="ground fill 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="177" type="ground fill 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="178" type="ground fill 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="179" type="ground fill 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="180" type="ground fill 4">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="181" type="ground deep 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="182" type="ground deep 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="183" type="ground deep 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="184" type="ground deep 4">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="185" type="ground deep 5">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="186" type="ground deep 6">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="187" type="ground deep 7">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="192" type="ground deep 8">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="193" type="ground deep 9">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="194" type="ground deep 10">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="195" type="ground deep 11">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="196" type="ground deep 12">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="204" type="ledge left">
  <properties>
   <property name="info" value="solidTop:1"/>
  </properties>
 </tile>
 <tile id="205" type="ledge middle">
  <properties>
   <property name="info" value="solidTop:1"/>
  </properties>
 </tile>
 <tile id="206" type="ledge right">
  <properties>
   <property name="info" value="solidTop:1"/>
  </properties>
 </tile>
 <tile id="207" type="ledge alone">
  <properties>
   <property name="info" value="solidTop:1"/>
  </properties>
 </tile>
 <tile id="224" type="spikes up 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchTop:1"/>
  </properties>
 </tile>
 <tile id="225" type="spikes up 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchTop:1"/>
  </properties>
 </tile>
 <tile id="226" type="spikes left 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchLeft:1"/>
  </properties>
 </tile>
 <tile id="227" type="spikes left 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchLeft:1"/>
  </properties>
 </tile>
 <tile id="228" type="spikes down 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchBottom:1"/>
  </properties>
 </tile>
 <tile id="229" type="spikes down 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchBottom:1"/>
  </properties>
 </tile>
 <tile id="230" type="spikes right 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchRight:1"/>
  </properties>
 </tile>
 <tile id="231" type="spikes right 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible hurtsTouchRight:1"/>
  </properties>
 </tile>
 <tile id="232" type="invisible block">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="240" type="ground deep 13">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="241" type="ground deep 14">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="242" type="ground deep 15">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="256" type="ground alone 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="257" type="ground alone 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="258" type="ground alone 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="259" type="ground alone 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="260" type="ground N 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="261" type="ground N 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="262" type="ground N 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="263" type="ground N 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="264" type="ground E 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="265" type="ground E 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="266" type="ground E 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="267" type="ground E 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="268" type="ground NE 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="269" type="ground NE 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="270" type="ground NE 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="271" type="ground NE 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="272" type="ground S 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="273" type="ground S 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="274" type="ground S 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="275" type="ground S 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="276" type="ground NS 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="277" type="ground NS 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="278" type="ground NS 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="279" type="ground NS 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="280" type="ground ES 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="281" type="ground ES 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="282" type="ground ES 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="283" type="ground ES 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="284" type="ground NES 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="285" type="ground NES 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="286" type="ground NES 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="287" type="ground NES 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="289" type="ground W 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="290" type="ground W 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="291" type="ground W 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="292" type="ground W 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="294" type="ground NW 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="295" type="ground NW 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="296" type="ground NW 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="297" type="ground NW 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="298" type="ground EW 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="299" type="ground EW 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="300" type="ground EW 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="301" type="ground EW 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="302" type="ground NEW 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="303" type="ground NEW 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="304" type="ground NEW 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="305" type="ground NEW 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="306" type="ground SW 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="307" type="ground SW 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="308" type="ground SW 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="309" type="ground SW 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="310" type="ground NSW 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="311" type="ground NSW 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="312" type="ground NSW 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="313" type="ground NSW 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="314" type="ground ESW 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="315" type="ground ESW 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="316" type="ground ESW 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="317" type="ground ESW 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="318" type="ground NESW 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="319" type="ground NESW 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="320" type="ground NESW 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="321" type="ground NESW 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="322" type="ground NEne 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="323" type="ground NEne 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="324" type="ground NEne 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="325" type="ground NEne 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="326" type="ground NESne 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="327" type="ground NESne 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="328" type="ground NESne 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="329" type="ground NESne 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="330" type="ground NEWne 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="331" type="ground NEWne 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="332" type="ground NEWne 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="333" type="ground NEWne 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="334" type="ground NESWne 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="337" type="ground NESWne 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="338" type="ground NESWne 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="339" type="ground NESWne 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="340" type="ground ESse 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="341" type="ground ESse 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="342" type="ground ESse 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="344" type="ground ESse 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="345" type="ground NESse 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="346" type="ground NESse 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="347" type="ground NESse 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="348" type="ground NESse 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="349" type="ground ESWse 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="350" type="ground ESWse 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="351" type="ground ESWse 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="352" type="ground ESWse 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="353" type="ground NESWse 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="354" type="ground NESWse 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="355" type="ground NESWse 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="356" type="ground NESWse 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="357" type="ground NESnese 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="358" type="ground NESnese 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="359" type="ground NESnese 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="360" type="ground NESnese 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="361" type="ground NESWnese 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="362" type="ground NESWnese 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="363" type="ground NESWnese 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="364" type="ground NESWnese 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="365" type="ground SWsw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="366" type="ground SWsw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="367" type="ground SWsw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="368" type="ground SWsw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="369" type="ground NSWsw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="370" type="ground NSWsw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="371" type="ground NSWsw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="372" type="ground NSWsw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="373" type="ground ESWsw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="374" type="ground ESWsw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="375" type="ground ESWsw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="376" type="ground ESWsw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="377" type="ground NESWsw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="378" type="ground NESWsw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="379" type="ground NESWsw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="380" type="ground NESWsw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="381" type="ground NESWnesw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="382" type="ground NESWnesw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="383" type="ground NESWnesw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="384" type="ground NESWnesw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="385" type="ground ESWsesw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="386" type="ground ESWsesw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="387" type="ground ESWsesw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="388" type="ground ESWsesw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass"/>
  </properties>
 </tile>
 <tile id="389" type="ground NESWsesw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="390" type="ground NESWsesw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="391" type="ground NESWsesw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="392" type="ground NESWsesw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="393" type="ground NESWnesesw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="394" type="ground NESWnesesw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="395" type="ground NESWnesesw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="396" type="ground NESWnesesw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="397" type="ground NWnw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="398" type="ground NWnw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="399" type="ground NWnw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="400" type="ground NWnw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="401" type="ground NEWnw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="402" type="ground NEWnw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="403" type="ground NEWnw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="404" type="ground NEWnw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="405" type="ground NSWnw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="406" type="ground NSWnw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="407" type="ground NSWnw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="408" type="ground NSWnw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="409" type="ground NESWnw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="410" type="ground NESWnw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="411" type="ground NESWnw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="412" type="ground NESWnw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="413" type="ground NEWnenw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="414" type="ground NEWnenw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="415" type="ground NEWnenw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="416" type="ground NEWnenw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="417" type="ground NESWnenw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="418" type="ground NESWnenw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="419" type="ground NESWnenw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="420" type="ground NESWnenw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="421" type="ground NESWsenw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="422" type="ground NESWsenw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="423" type="ground NESWsenw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="424" type="ground NESWsenw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="425" type="ground NESWnesenw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="426" type="ground NESWnesenw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="427" type="ground NESWnesenw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="428" type="ground NESWnesenw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="429" type="ground NSWswnw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="430" type="ground NSWswnw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="431" type="ground NSWswnw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="432" type="ground NSWswnw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="433" type="ground NESWswnw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="434" type="ground NESWswnw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="435" type="ground NESWswnw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="436" type="ground NESWswnw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="437" type="ground NESWneswnw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="438" type="ground NESWneswnw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="439" type="ground NESWneswnw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="440" type="ground NESWneswnw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="441" type="ground NESWseswnw 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="442" type="ground NESWseswnw 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="443" type="ground NESWseswnw 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="444" type="ground NESWseswnw 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"/>
  </properties>
 </tile>
 <tile id="448" type="slope right 1 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:8 slope1:0"/>
  </properties>
 </tile>
 <tile id="449" type="slope left 1 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:0 slope1:8"/>
  </properties>
 </tile>
 <tile id="450" type="slope right 2 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:4 slope1:0"/>
  </properties>
 </tile>
 <tile id="451" type="slope left 2 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:0 slope1:4"/>
  </properties>
 </tile>
 <tile id="452" type="slope right 2 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:8 slope1:4"/>
  </properties>
 </tile>
 <tile id="453" type="slope left 2 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:4 slope1:8"/>
  </properties>
 </tile>
 <tile id="454" type="slope right 4 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:2 slope1:0"/>
  </properties>
 </tile>
 <tile id="455" type="slope left 4 0">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:0 slope1:2"/>
  </properties>
 </tile>
 <tile id="456" type="slope right 4 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:4 slope1:2"/>
  </properties>
 </tile>
 <tile id="457" type="slope left 4 1">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:2 slope1:4"/>
  </properties>
 </tile>
 <tile id="458" type="slope right 4 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:6 slope1:4"/>
  </properties>
 </tile>
 <tile id="459" type="slope left 4 2">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:4 slope1:6"/>
  </properties>
 </tile>
 <tile id="460" type="slope right 4 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:8 slope1:6"/>
  </properties>
 </tile>
 <tile id="461" type="slope left 4 3">
  <properties>
   <property name="info" value="solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1 stepSound:grass slope0:6 slope1:8"/>
  </properties>
 </tile>
 <tile id="469" type="water surface 0">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/>
  </properties>
 </tile>
 <tile id="470" type="water surface 1">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/>
  </properties>
 </tile>
 <tile id="471" type="water surface 2">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/>
  </properties>
 </tile>
 <tile id="472" type="water surface 3">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/>
  </properties>
 </tile>
 <tile id="473" type="water body 0">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/>
  </properties>
 </tile>
 <tile id="474" type="water body 1">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:water"/>
  </properties>
 </tile>
 <tile id="475" type="waterfall 0">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:waterfall"/>
  </properties>
 </tile>
 <tile id="476" type="waterfall 1">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:waterfall"/>
  </properties>
 </tile>
 <tile id="477" type="waterfall 2">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:waterfall"/>
  </properties>
 </tile>
 <tile id="478" type="waterfall 3">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:waterfall"/>
  </properties>
 </tile>
 <tile id="485" type="lava surface 0">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/>
  </properties>
 </tile>
 <tile id="486" type="lava surface 1">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/>
  </properties>
 </tile>
 <tile id="487" type="lava surface 2">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/>
  </properties>
 </tile>
 <tile id="488" type="lava surface 3">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/>
  </properties>
 </tile>
 <tile id="489" type="lava body 0">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/>
  </properties>
 </tile>
 <tile id="490" type="lava body 1">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lava hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/>
  </properties>
 </tile>
 <tile id="491" type="lavafall 0">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lavafall hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/>
  </properties>
 </tile>
 <tile id="492" type="lavafall 1">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lavafall hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/>
  </properties>
 </tile>
 <tile id="493" type="lavafall 2">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lavafall hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/>
  </properties>
 </tile>
 <tile id="494" type="lavafall 3">
  <properties>
   <property name="info" value="enemyWalkable:0 showLandingDust:0 floorShadowType:invisible fxName:lavafall hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"/>
  </properties>
 </tile>
 <tile id="501" type="track bend right up">
  <properties>
   <property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:48 curvedTrackCenterY:256"/>
  </properties>
 </tile>
 <tile id="502" type="track bend left up">
  <properties>
   <property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:48 curvedTrackCenterY:256"/>
  </properties>
 </tile>
 <tile id="503" type="track bend left down">
  <properties>
   <property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:56 curvedTrackCenterY:248"/>
  </properties>
 </tile>
 <tile id="504" type="track bend right down">
  <properties>
   <property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:72 curvedTrackCenterY:248"/>
  </properties>
 </tile>
 <tile id="505" type="hidden track bend right up">
  <properties>
   <property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:80 curvedTrackCenterY:256"/>
  </properties>
 </tile>
 <tile id="506" type="hidden track bend left up">
  <properties>
   <property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:80 curvedTrackCenterY:256"/>
  </properties>
 </tile>
 <tile id="507" type="hidden track bend left down">
  <properties>
   <property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:88 curvedTrackCenterY:248"/>
  </properties>
 </tile>
 <tile id="508" type="hidden track bend right down">
  <properties>
   <property name="info" value="trackType:curved curvedTrackRadius:4 curvedTrackCenterX:104 curvedTrackCenterY:248"/>
  </properties>
 </tile>
 <tile id="509" type="track level">
  <properties>
   <property name="info" value="trackType:straight straightTrackStartX:0 straightTrackStartY:4 straightTrackEndX:8 straightTrackEndY:4"/>
  </properties>
 </tile>
 <tile id="510" type="track upright">
  <properties>
   <property name="info" value="trackType:straight straightTrackStartX:4 straightTrackStartY:0 straightTrackEndX:4 straightTrackEndY:8"/>
  </properties>
 </tile>
 <tile id="517" type="hidden track level">
  <properties>
   <property name="info" value="trackType:straight straightTrackStartX:0 straightTrackStartY:4 straightTrackEndX:8 straightTrackEndY:4"/>
  </properties>
 </tile>
 <tile id="518" type="hidden track upright">
  <properties>
   <property name="info" value="trackType:straight straightTrackStartX:4 straightTrackStartY:0 straightTrackEndX:4 straightTrackEndY:8"/>
  </properties>
 </tile>
 <tile id="561" type="wall far and near edge 561">
 </tile>
 <tile id="562" type="wall far and near edge 562">
 </tile>
 <tile id="563" type="wall far and near edge 563">
 </tile>
 <tile id="564" type="wall far and near edge 564">
 </tile>
 <tile id="577" type="wall far and near edge 577">
 </tile>
 <tile id="578" type="wall far and near edge 578">
 </tile>
 <tile id="579" type="wall far and near edge 579">
 </tile>
 <tile id="580" type="wall far and near edge 580">
 </tile>
</tileset>
